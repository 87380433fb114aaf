#pragma once
#include "core/Singleton.h"
#include "match/GachaItemData.h"
#include "match/GameActivity.h"
#include "match/MatchRecord.h"
#include "match/PlayCounts.h"

struct BopsterMatchResult;

enum class GameResult : int { WIN, LOSE, CHALLENGE_BROKEN };

// What a song hands over to results and menus: how its notes were hit, what it was rated, and what it earned.
struct SongFigures : PlayCounts {
    GameResult gameResult = GameResult::LOSE;
    std::shared_ptr<MatchRecord> matchRecorder;
    float gameAccuracy = 0; // percent
    int topPercent = 0;
    std::string ratingFC;
    RatingLevel ratingLevel = RatingLevel::None;
    int songScore = 0;          // of a lost song
    bool hasCustomSong = false; // only a part of it was played, or with another song's music
    bool isNewBest = false;     // more points than ever; in a story those of all songs since it was opened

    int coinBonus = 0;                                      // has been paid out
    int xCoinTimes = 1;                                     // by the character's skill, and counted in already
    int weekBonus = 0;                                      // coins for the week that the song has cleared; paid out, too
    std::vector<GachaItemData> listGachaItemRewards;        // likewise
    int playerPP = 0;                                       // performance points
    int offeredPP = 0;                                      // the same of a player who has no name yet
    std::vector<int> openedWeeks;                           // of the story, which clearing one has opened
    bool isStoryOver = false;                               // with that one: all are cleared
    std::shared_ptr<BopsterMatchResult> twoBopsterGamePlay; // of two players on one screen; else none
};

// The figures of the last song, which the next one empties as it begins.
class DataTransaction : public Singleton<DataTransaction>, public SongFigures {
public:
    // A new best rating, until the list of songs has shown it; None when there is none.
    RatingLevel ratingLevelFreePlay = RatingLevel::None, ratingLevelFreeplayBefore = RatingLevel::None;
    DifficultMode difficultModeFreePlay = DifficultMode::easy;
    std::string songIdNewRatingFreePlay;
    int totalDisk = 0;        // dishes eaten in a run of plates
    bool isMostDisks = false; // more than ever

    bool IsWin() const { return gameResult == GameResult::WIN; }
    bool IsDefault() const { return !matchRecorder; } // no song has been played as yet
    void InitDataForTestCase();                       // for a result screen that is opened without a song
};
