#pragma once
#include "engine/PerRun.h"
#include <set>
#include <string>
#include <vector>

// What the rooms below `songs/` need to know of songs, and of the player's choices. The rooms that manage these keep them up to
// date.
struct LevelContext {
    struct ListedSong {
        std::string id, weekId;
        int week = 0; // place of the song's week in the story, from 1 on; 0: a song of the first lesson
    };
    inline static std::string eventId = PerRun(eventId);                // the event whose songs are listed; empty: none
    inline static std::string triedSinger = PerRun(triedSinger, "fox"); // id of the singer in the character test
    inline static std::vector<ListedSong> listSong = PerRun(listSong);  // all songs of the catalogue, in every mode

    // What the keys of best scores can begin with: nothing, or the event's id.
    static std::set<std::string> Events() { return {"", eventId}; }
};
