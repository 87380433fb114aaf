#pragma once
#include "core/LevelContext.h"
#include "engine/Component.h"
#include "songs/Difficulty.h"
#include "songs/PlayChoices.h"
#include "songs/RegularEventManager.h"
#include "songs/SongData.h"
#include <map>

struct PlayMode;
namespace Resources {
struct Preload;
}

// Which songs there are, which of them is played and how, and how far the story has come: the state that menus, battle and
// results share. It stays over all scenes.
class LevelController : public Component {
public:
    inline static Ref<LevelController> ins;

    enum class NoteDirection : int { UP_TO_DOWN, DOWN_TO_UP };

    // ---- The songs
    Asset<SongData> songData, songDataAds, songDataCharacterTest; // the last two may be missing
    SongList listAllSong;                                         // of the catalogue, in the order of the menus
    SongList listSong;                                            // those of the list that the player is in; there may be none
    int currentSongId = 0;                                        // the selected one's place in it, if it has one
    DateTime NewSongCreatedDate;                                  // from this day on a song is new
    RegularEventManager eventService;

    // Makes all lists anew, from another catalogue or the same. The selected song stays selected where it can. While one is
    // played they stay as they are, and the first menu after it has to see to it.
    void PrepareListSong(const Asset<SongData>& catalogue);
    void PrepareListSong();
    bool needUpdateListSong = false;
    bool CanUpdateListSongInScene(const std::string& scene) const; // it is needed, and this is such a menu
    void UpdateListSong();                                         // does it; else only the mode's list is made anew

    // The list that the player is in. What he owns, buys and goes on to is asked of it, also while a song of it is played in
    // another way.
    GameMode listMode() const { return modeOfList; }
    GameMode gameMode() const { return chosen.mode.value_or(modeOfList); }
    void SetGameMode(GameMode list); // enters the list of this mode

    // "week:song,song" gives a week of the list other songs, "all:song,song" the whole list. The one that is played stays.
    void ChangeListSongWeek(const std::string& songs);
    void UpdateSongDataAds(const Asset<SongData>& catalogue);
    void ClearAllCachedSongAssets(); // deletes all that was downloaded

    // None where there is no such song.
    SongRef GetCurrentSong() const;
    bool Select(const std::string& id, int week = 0);       // false: it isn't in the list. The week counts in an event alone
    SongRef GetSong(const std::string& id) const;           // of the list, else of the whole catalogue
    SongRef GetSongByIndex(int index) const;                // after the last comes the first
    std::string GetSongAdsUrl(const Song& song) const;      // where a promoted one leads; empty: nowhere
    int GetCurrentSongIndex(const std::string& part) const; // of the first one whose id holds this; -1: none

    // ---- The next play, or the one that is on
    const PlayChoices& choices() const { return chosen; }
    void Choose(const PlayChoices& choices) { chosen = choices; } // in place of all from before; the next menu takes them back
    void PlayAs(GameMode way) { chosen.mode = way; }              // the same song in another way
    void TakeSide(bool isOpponents) { chosen.isSwapCharacter = isOpponents; }
    DifficultMode gameDifficultMode() const { return chosen.difficulty.value_or(ownDifficulty); }
    void ChooseDifficulty(DifficultMode difficulty, bool isForSong = false); // else it is the player's own from now on
    bool isSelectPlayer1 = true;                     // where two play on one screen: the player at the bottom is the song's own
    int tapAreaControlMode = 1;                      // where the fingers go in landscape: 1, 2 or 3
    int numRevival = 0;                              // in this song
    bool isReplay = false;                           // it has just been played
    double timeStartLoadGame = 0;                    // in real time
    SongRef FindSongOf(const std::string& id) const; // the first of a pack or a week; none: there is no such

    // Where a poster leads: to a screen, and there to a pack of songs, a week or a singer. The screen takes it as it opens.
    struct Link {
        std::string screenName, screenId;
    };
    void SelectScreen(const std::string& screen, const std::string& id = {}); // and the week that it is about
    Link TakeLink() { return std::exchange(link, {}); }

    // In a story or an event no id means the first song of the current week. The song needn't be in the list; an id that no song
    // has means the touched one, which a new catalogue can lack, else the list's first one.
    void StartGame(GameMode mode, const std::string& id, bool isTryWeek = false, const SongRef& touched = {});
    void ContinueGame(GameMode mode, const std::string& id, bool isTryWeek = false,
                      const SongRef& touched = {});    // goes on with the scores of the run
    std::string GetSceneGameName(GameMode mode) const; // in which it is played
    std::string GetSceneGameName() const { return GetSceneGameName(gameMode()); }
    std::string GetSceneGameChallengeName() const;
    std::string GetSceneMenuName() const; // from which the song was chosen
    std::string gameDifficultyText() const { return GetDifficultyText(gameDifficultMode()); }

    // Reads the stage of the current week's first song beside the game, once the player has stayed there for a second.
    void LoadMapData();
    std::shared_ptr<const Resources::Preload> mapPreload; // holds it until the battle has it

    // ---- What the mode has
    bool IsStoryMode() const;
    bool IsPracticeMode() const;
    bool IsPlayScored() const { return !chosen.isBotPlay && !IsPracticeMode(); }
    bool IsPlayCounted() const { return IsPlayScored() && !chosen.IsPartChosen(); } // else it earns nothing
    bool IsPCMode() const;                                                          // in landscape
    bool IsIgnoreHealthChangeFromTool() const; // the stage doesn't change the player's health
    bool CanShowListSongRecommend() const;
    bool CanShowRecommendAdjustLatencyAudioDialog() const;
    bool CanCustomMusicSong() const; // another song's can take the place of its own
    bool HasGhostTappingItem() const;
    bool HasLuckyStarBoostItem() const;
    GameMode GetOpenMode(const Song& song) const; // the present one, or the list's where the song isn't open in it
    GameMode GetRecordMode() const;               // whose list has the best plays of a song

    // ---- The weeks, by their numbers
    int currentWeek = 0;                // 0: the tutorial's, or none, and shownWeeks tells which
    std::map<GameMode, int> shownWeeks; // in which each story reopens; at first in the furthest open one
    std::vector<WeekInfo> weeksInfo;
    std::vector<WeekRelationship> listWeekRelationships; // of each
    int numWeekBanner = 0;                               // pages for other games that follow the last week

    int GetMaxWeekLocal() const; // the last one of the list
    int GetMaxWeek() const { return GetMaxWeekLocal() + numWeekBanner; }
    int GetWeekBannerIndex() const { return currentWeek - GetMaxWeekLocal(); }
    SongList GetWeekSong(int week, GameMode mode = GameMode::FreePlay) const;
    SongList GetWeekSong(const std::string& weekId) const;
    std::vector<std::string> GetListWeekName() const; // of all but the last
    std::string GetWeekIdByWeek(int week) const;
    bool IsWeekDownloaded(const std::string& id) const; // all its songs are on the device

    bool IsWeekUnlocked(GameMode mode, int week) const;
    int GetMaxWeekUnlocked(GameMode mode) const;
    std::vector<int> GetNextWeeksCanUnlock(int week) const; // clearing it opens them
    int GetNextWeekCanUnlock(int week) const;               // the first of them; -1: none
    void CheckAndUnlockNextWeek(int week);                  // opens them in this mode, and selects the first one's first song
    void UnlockWeek(int week, GameMode mode);
    void SetWeekCompleteStatus(GameMode mode, int week, bool isCompleted);
    std::vector<int> PassWeek(int week, GameMode mode); // it is cleared; gives the weeks that this has opened
    bool IsStoryCleared() const;                        // all weeks of the one that is played
    void PassEventWeek();                               // of the event that is played, when its last song is won
    int GetCurrentWeekUnlock() const;                   // how far the story has come; each event has its own

    inline static std::string& eventId = LevelContext::eventId; // of the event that is played; else empty
    void EnterEventMode();                                      // with the event that the player has chosen
    void QuitEventMode();

    // ---- The run: a song, or the songs of a story one after another
    int currentScore = 0, weekScore = 0;
    int lastScoreWeek = -1; // whose weekScore it is
    bool isTryWeek = false; // it isn't open yet, and opens no other

    void AddScore(int score, bool isUnsaved, const std::string& item = {}); // of the song that has ended; item: its id
    int GetHighScore(int score, const std::string& item) const;             // this one, or the best so far
    SongRef NextSong();                                                     // selects it; none: the run is over
    SongRef GetNextSong() const;                                            // of the list
    SongRef PreviousSong();
    SongRef ReplaySong(int lostScore); // what the lost play had added is taken back
    bool IsClearWeek() const;          // the selected song is its week's last
    int ClearWeek();                   // pays for it, and says how much
    int GetCoinBonusWhenClearWeek() const;
    SongList GetListSongRecommend(const SongRef& song) const;

    // ---- For testers: another song, at once when one is played
    void ChangeLevel(int place); // in the list
    void ChangeLevelId(const std::string& id);
    void ChangeWeek(int week);

    void Wake() override;

private:
    PlayChoices chosen;
    GameMode modeOfList = GameMode::FreePlay;
    DifficultMode ownDifficulty = DifficultMode::normal; // the configured one until the player has chosen
    bool isDifficultyChosen = false;
    Link link;
    std::vector<std::string> eventWeeks; // that the present lists leave out
    SongRef unlisted;                    // the selected song, where the list lacks it

    void LoadCatalogues();
    void MakeListSong();
    void OnRemoteConfigLoaded();
    void UpdateWeeks(const SongList& songs);
    void ConvertHighScoreOldToNew(); // those of weeks lie under their ids now
    const PlayMode& Played() const;
    const WeekRelationship* LinksOf(int week) const;

    Routine PreloadMapRoutine(std::string map);
    std::string mapPreloadId;
    RoutineHandle mapPreloadRoutine;
};
