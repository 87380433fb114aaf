#pragma once
#include "core/Singleton.h"
#include "match/GachaItemData.h"
#include "match/GameActivity.h"
#include "match/MatchRecord.h"
#include "match/PlayScore.h"

struct BopsterMatchResult;

enum class GameResult : int { WIN, LOSE, CHALLENGE_BROKEN };

// What a song hands over to results and menus: how its notes were hit, what it was rated, and what it earned.
struct SongFigures : PlayScore {
    GameResult gameResult = GameResult::LOSE;
    std::shared_ptr<MatchRecord> matchRecorder;
    RatingLevel ratingLevel = RatingLevel::None;
    int songScore = 0;          // points of the play if the song was lost; 0 after a victory
    bool hasCustomSong = false; // only a part of the song was played, or another song's music
    bool isNewBest = false;     // a new high score; in a story, for all songs since it was opened

    int coinBonus = 0;                                      // coins for the song; already paid out
    int xCoinTimes = 1;                                     // coin factor of the singer's skill; already included in coinBonus
    int weekBonus = 0;                                      // coins for the week that the song has cleared; already paid out
    std::vector<GachaItemData> listGachaItemRewards;        // tickets for gachas; already given
    int playerPP = 0;                                       // performance points that the play has earned
    int offeredPP = 0;                                      // performance points that are given once the player has a name
    std::vector<int> openedWeeks;                           // weeks of the story that clearing a week has opened
    bool isStoryOver = false;                               // the song has cleared the last week of the story
    std::shared_ptr<BopsterMatchResult> twoBopsterGamePlay; // null unless two players shared the screen
};

// The figures of the last song, which the next song clears when it begins, and some that menus and modes keep for longer.
class DataTransaction : public Singleton<DataTransaction>, public SongFigures {
public:
    // ---- a new best rating, until the list of songs has shown it
    RatingLevel ratingLevelFreePlay = RatingLevel::None;       // None: there is no new best rating to show
    RatingLevel ratingLevelFreeplayBefore = RatingLevel::None; // the best rating before the song
    DifficultMode difficultModeFreePlay = DifficultMode::easy;
    std::string songIdNewRatingFreePlay;

    int totalDisk = 0;        // dishes eaten in a series of songs of the mode "Plates"
    bool isMostDisks = false; // totalDisk is a new record

    bool IsWin() const { return gameResult == GameResult::WIN; }
    bool IsDefault() const { return !matchRecorder; } // no song has been played yet
    void InitDataForTestCase();                       // for a result screen that is opened without a song
};
