#pragma once
#include "songs/Catalogue.h"
#include "songs/CurrentPlay.h"
#include <map>

namespace Resources {
struct Preload;
}

// The song list of the current game mode, the selected song, and the run: one song, or a story's songs one after another. Lives
// through all scenes. Creates Catalogue (all songs and events) and CurrentPlay (how a song is played) on its own object.
class LevelController : public Component {
public:
    inline static Ref<LevelController> ins;

    // ---- The list
    SongList listSong;     // empty when the game mode has no songs
    int currentSongId = 0; // index of the selected song in listSong; 0 when the list lacks that song

    // Rebuilds all song lists, from a new catalogue or from the present one. The selected song stays selected if it is still
    // listed. Outside the menus this only sets needUpdateListSong, and the next menu has to call UpdateListSong.
    void PrepareListSong(const Asset<SongData>& catalogue);
    void PrepareListSong();
    bool needUpdateListSong = false;
    bool CanUpdateListSongInScene(const std::string& scene) const; // an update is due, and the scene is a menu
    void UpdateListSong();           // rebuilds all song lists if an update is due, else only listSong
    void SetGameMode(GameMode list); // switches to the song list of this game mode

    // Replaces the songs of one week ("WEEK:SONG,SONG") or of the whole list ("all:SONG,SONG"), by ids. The selected song always
    // stays in the list.
    void ChangeListSongWeek(const std::string& songs);

    // A SongRef is null when there is no such song.
    SongRef GetCurrentSong() const;
    bool Select(const std::string& id, int week = 0);       // false: the song isn't listed. `week` matters only in events
    SongRef GetSong(const std::string& id) const;           // searches listSong, then the whole catalogue
    SongRef GetSongByIndex(int index) const;                // starts again at the first song after the last
    int GetCurrentSongIndex(const std::string& part) const; // index of the first song whose id contains `part`; -1: none

    // ---- The list's weeks, by number
    int currentWeek = 0;                // below 1, the story's menu opens at the week in shownWeeks
    std::map<GameMode, int> shownWeeks; // the week that the player last looked at in each story
    std::vector<WeekInfo> weeksInfo;
    std::vector<WeekRelationship> listWeekRelationships; // where each week of weeksInfo leads

    int GetMaxWeekLocal() const;                                              // the last week that is shown
    SongList GetWeekSong(int week, GameMode mode = GameMode::FreePlay) const; // CharacterTestV2: only songs with a vocal track
    SongList GetWeekSong(const std::string& weekId) const;
    std::string GetWeekIdByWeek(int week) const;

    void EnterEventMode(); // opens the song list of eventService.currentEvent
    void QuitEventMode();
    void PassEventWeek(); // after a win: opens the event's next week if this song was the last of its week

    // Where a poster leads: a screen, and the mod, week or singer to show there. The screen calls TakeLink when it opens.
    struct Link {
        std::string screenName, screenId;
    };
    void SelectScreen(const std::string& screen, const std::string& id = {}); // also selects the week of `id`
    Link TakeLink() { return std::exchange(link, {}); }

    // Loads the stage of the current week's first song in the background, once the player has stayed on that week for a second.
    void LoadMapData();
    std::shared_ptr<const Resources::Preload> mapPreload; // keeps the stage of LoadMapData loaded until the battle uses it

    // ---- The run
    // Selects a song and begins a run. In a story or an event, an empty id stands for the first song of the current week. The
    // song may be missing from listSong, and after an update even from the catalogue: then `touched`, the song of the row that
    // the player tapped, is played.
    void StartGame(GameMode mode, const std::string& id, bool isTryWeek = false, const SongRef& touched = {});
    void ContinueGame(GameMode mode, const std::string& id, bool isTryWeek = false,
                      const SongRef& touched = {}); // like StartGame, but keeps the scores of the run
    SongRef NextSong();                             // selects the song; null: the run is over
    SongRef GetNextSong() const;                    // the song after the selected one in listSong
    SongRef PreviousSong();
    SongRef ReplaySong(int lostScore); // takes back the points that the lost play had added to the run
    bool IsClearWeek() const;          // winning the selected song clears a week of the story
    int ClearWeek();                   // pays the player for a cleared week, and returns how many coins

    int currentScore = 0, weekScore = 0; // points of the run, and of the week in it
    bool isTryWeek = false;              // a locked week is played on trial; clearing it opens no other week

    // Adds the points of the song that has ended, and stores new high scores unless `isUnsaved`. `item` is the name under which
    // the song's own high score is stored; empty: its id.
    void AddScore(int score, bool isUnsaved, const std::string& item = {});
    int GetHighScore(int score, const std::string& item) const; // `score`, or the stored high score if that is higher

    void Wake() override;

private:
    int lastScoreWeek = -1; // the week to which weekScore belongs; -1: none
    Link link;
    SongRef unlisted; // the selected song if listSong lacks it, else null

    void MakeListSong();
    void CheckAndUnlockNextWeek();   // also selects the first song of the next week
    void ConvertHighScoreOldToNew(); // copies high scores of weeks, once stored by week number, to keys with week ids

    Routine PreloadMapRoutine(std::string map);
    std::string mapPreloadId; // id of the song whose stage is loaded
    RoutineHandle mapPreloadRoutine;
};
