#pragma once
#include "engine/Component.h"
#include "songs/Song.h"

// Songs that are played one after another, as those of a story, and their points. The songs come from LevelController's list.
// Lives through all scenes.
class SongSeries : public Component {
public:
    inline static Ref<SongSeries> ins;

    // Selects a song and begins a series. In a story or an event, an empty id stands for the first song of the current week. The
    // song may be missing from listSong, and after an update even from the catalogue: then `touched`, the song of the row that
    // the player tapped, is played.
    void StartGame(GameMode mode, const std::string& id, bool isTryWeek = false, const SongRef& touched = {});
    // Selects a song like StartGame, but keeps the points of the series.
    void ContinueGame(GameMode mode, const std::string& id, bool isTryWeek = false, const SongRef& touched = {});
    SongRef NextSong();     // selects the next song, or the same one if none follows; null: the series is over
    SongRef PreviousSong(); // selects the previous song; null: there is none
    // Selects the same song again. In a story, takes away the points that the lost play has added; else begins a new series.
    SongRef ReplaySong(int lostScore);

    // ---- weeks that end with the selected song
    bool isTryWeek = false;   // a locked week is played on trial; clearing it opens no other week
    bool IsClearWeek() const; // winning the selected song clears a week of the story
    int ClearWeek();          // pays the player for the current week, and returns how many coins
    void PassEventWeek();     // after a win: opens the event's next week if this song was the last of its week

    // ---- points
    int currentScore = 0, weekScore = 0; // points of the series, and of the week in it

    // Adds the points of the song that has ended, and stores new high scores unless `isUnsaved`. `item` is the name under which
    // the song's own high score is stored; empty: its id.
    void AddScore(int score, bool isUnsaved, const std::string& item = {});
    int GetHighScore(const std::string& item) const; // in a story the high score of the whole series, else that of `item`

    void Wake() override;

private:
    void CheckAndUnlockNextWeek();   // also selects the first song of the next week
    void ConvertHighScoreOldToNew(); // copies high scores of weeks, once stored by week number, to keys with week ids

    int lastScoreWeek = -1; // the week to which weekScore belongs; -1: none
};
