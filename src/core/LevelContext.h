#pragma once
#include "engine/PerRun.h"
#include <set>
#include <string>
#include <vector>

// What core needs to know of songs and level. They are managed in a higher room, which keeps this up to date.
struct LevelContext {
    struct ListedSong {
        std::string id, weekId;
        int week = 0; // its place; 0 is the lesson's
    };
    // Parts of stored keys: each event has its own, and each singer of the character test. No event: empty.
    inline static std::string eventId = PerRun(eventId), triedSinger = PerRun(triedSinger, "fox");
    // The whole catalogue, whatever the mode: a backup goes by it.
    inline static std::vector<ListedSong> listSong = PerRun(listSong);

    static std::set<std::string> Events() { return {"", eventId}; } // the player's own story, and the event that is on
};
