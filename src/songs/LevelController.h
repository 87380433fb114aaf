#pragma once
#include "songs/Catalogue.h"
#include "songs/CurrentPlay.h"
#include <map>

namespace Resources {
struct Preload;
}

// The list of songs that the player is in, what is selected there, and the run: one song, or those of a story one after another.
// It stays over all scenes, and brings along which songs there are at all (Catalogue) and how they are played (CurrentPlay).
class LevelController : public Component {
public:
    inline static Ref<LevelController> ins;

    // ---- The list
    SongList listSong;     // there may be none
    int currentSongId = 0; // the selected one's place in it, if it has one

    // Makes all lists anew, from another catalogue or the same. The selected song stays selected where it can. While one is
    // played they stay as they are, and the first menu after it has to see to it.
    void PrepareListSong(const Asset<SongData>& catalogue);
    void PrepareListSong();
    bool needUpdateListSong = false;
    bool CanUpdateListSongInScene(const std::string& scene) const; // it is needed, and this is such a menu
    void UpdateListSong();                                         // does it; else only the mode's list is made anew
    void SetGameMode(GameMode list);                               // enters the list of this mode

    // "week:song,song" gives a week of the list other songs, "all:song,song" the whole list. The one that is played stays.
    void ChangeListSongWeek(const std::string& songs);

    // None where there is no such song.
    SongRef GetCurrentSong() const;
    bool Select(const std::string& id, int week = 0);       // false: it isn't in the list. The week counts in an event alone
    SongRef GetSong(const std::string& id) const;           // of the list, else of the whole catalogue
    SongRef GetSongByIndex(int index) const;                // after the last comes the first
    int GetCurrentSongIndex(const std::string& part) const; // of the first one whose id holds this; -1: none

    // ---- Its weeks, by their numbers
    int currentWeek = 0;                // 0: the tutorial's, or none, and shownWeeks tells which
    std::map<GameMode, int> shownWeeks; // in which each story reopens; at first in the furthest open one
    std::vector<WeekInfo> weeksInfo;
    std::vector<WeekRelationship> listWeekRelationships; // of each

    int GetMaxWeekLocal() const; // the last one
    SongList GetWeekSong(int week, GameMode mode = GameMode::FreePlay) const;
    SongList GetWeekSong(const std::string& weekId) const;
    std::string GetWeekIdByWeek(int week) const;

    void EnterEventMode(); // with the event that the player has chosen
    void QuitEventMode();
    void PassEventWeek(); // of the event that is played, when its last song is won

    // Where a poster leads: to a screen, and there to a pack of songs, a week or a singer. The screen takes it as it opens.
    struct Link {
        std::string screenName, screenId;
    };
    void SelectScreen(const std::string& screen, const std::string& id = {}); // and the week that it is about
    Link TakeLink() { return std::exchange(link, {}); }

    // Reads the stage of the current week's first song beside the game, once the player has stayed there for a second.
    void LoadMapData();
    std::shared_ptr<const Resources::Preload> mapPreload; // holds it until the battle has it

    // ---- The run
    // In a story or an event no id means the first song of the current week. The song needn't be in the list; an id that no song
    // has means the touched one, which a new catalogue can lack, else the list's first one.
    void StartGame(GameMode mode, const std::string& id, bool isTryWeek = false, const SongRef& touched = {});
    void ContinueGame(GameMode mode, const std::string& id, bool isTryWeek = false,
                      const SongRef& touched = {}); // goes on with the scores of the run
    SongRef NextSong();                             // selects it; none: the run is over
    SongRef GetNextSong() const;                    // of the list
    SongRef PreviousSong();
    SongRef ReplaySong(int lostScore); // what the lost play had added is taken back
    bool IsClearWeek() const;          // the selected song is its week's last
    int ClearWeek();                   // pays for it, and says how much

    int currentScore = 0, weekScore = 0;
    bool isTryWeek = false;                                                 // it isn't open yet, and opens no other
    void AddScore(int score, bool isUnsaved, const std::string& item = {}); // of the song that has ended; item: its id
    int GetHighScore(int score, const std::string& item) const;             // this one, or the best so far

    void Wake() override;

private:
    int lastScoreWeek = -1; // whose weekScore it is
    Link link;
    SongRef unlisted; // the selected song, where the list lacks it

    void MakeListSong();
    void CheckAndUnlockNextWeek();   // and goes on there
    void ConvertHighScoreOldToNew(); // those of weeks lie under their ids now

    Routine PreloadMapRoutine(std::string map);
    std::string mapPreloadId;
    RoutineHandle mapPreloadRoutine;
};
