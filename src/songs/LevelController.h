#pragma once
#include "songs/Catalogue.h"
#include "songs/CurrentPlay.h"
#include "songs/WeekInfo.h"
#include <map>

// The list of songs that is open: those of one game mode, with their weeks, the selected song and the current week. Lives through
// all scenes. Creates Catalogue, CurrentPlay and SongSeries on its own object.
class LevelController : public Component {
public:
    inline static Ref<LevelController> ins;

    GameMode listMode() const { return modeOfList; } // decides which songs are listed, and what is unlocked or bought
    void SetGameMode(GameMode mode);                 // lists the songs of this game mode, and plays songs in it from now on

    // ---- changes of the list
    // Rebuilds all song lists, from a new catalogue or from the present one. The selected song stays selected if it is still
    // listed. Outside the menus this only sets needUpdateListSong.
    void PrepareListSong(const Asset<SongData>& catalogue);
    void PrepareListSong();
    bool needUpdateListSong = false; // the song lists are out of date, and the next menu has to call UpdateListSong()
    bool CanUpdateListSongInScene(const std::string& scene) const; // the song lists are out of date, and the scene is a menu
    void UpdateListSong(); // rebuilds all song lists if they are out of date, else only listSong

    // Replaces the songs of one week ("WEEK:SONG,SONG") or of the whole list ("all:SONG,SONG"), by ids. The selected song always
    // stays in the list.
    void ChangeListSongWeek(const std::string& songs);

    // ---- The songs. A SongRef is null when there is no such song.
    SongList listSong;     // empty when the game mode has no songs
    int currentSongId = 0; // index of the selected song in listSong; 0 when the list lacks that song

    SongRef GetCurrentSong() const;
    SongRef GetNextSong() const; // the song after the selected one in listSong
    // Selects a song of listSong; false: it isn't listed. Only an event needs `week`, since it can have a song in several weeks.
    bool Select(const std::string& id, int week = 0);
    void SelectUnlisted(const SongRef& song); // selects a song that listSong lacks
    bool IsCurrentSongListed() const { return !unlisted; }
    SongRef GetSong(const std::string& id) const;           // searches listSong, then the whole catalogue
    SongRef GetSongByIndex(int index) const;                // starts again at the first song after the last
    int GetCurrentSongIndex(const std::string& part) const; // index of the first song whose id contains `part`; -1: none

    // ---- weeks, by number
    int currentWeek = 0;                // the week that is shown or played; if below 1, a story's menu opens at its shownWeeks
    std::map<GameMode, int> shownWeeks; // the week that the player last looked at in each story
    std::vector<WeekInfo> weeksInfo;
    std::vector<WeekRelationship> listWeekRelationships; // where each week of weeksInfo leads

    int GetMaxWeekLocal() const;                                              // the last week that is shown
    SongList GetWeekSong(int week, GameMode mode = GameMode::FreePlay) const; // for CharacterTestV2 only songs with a vocal track
    SongList GetWeekSong(const std::string& weekId) const;
    std::string GetWeekIdByWeek(int week) const;

    void Wake() override;

private:
    void MakeListSong(); // fills listSong and the lists of weeks from the catalogue

    GameMode modeOfList = GameMode::FreePlay;
    SongRef unlisted; // the selected song if listSong lacks it, else null
};
