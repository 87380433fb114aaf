#pragma once
#include <set>
#include <string>
#include <vector>

// What core needs to know of songs and level. They are managed in a higher room, which keeps this up to date.
struct LevelContext {
    struct ListedSong {
        std::string id, weekId;
        int week = 0; // its place; 0 is the lesson's
    };
    inline static std::string eventId; // part of stored keys, so that each event has its own; empty outside of event weeks
    inline static std::string triedSinger = "fox";  // likewise in the character test, where each singer has songs of his own
    inline static std::vector<ListedSong> listSong; // the whole catalogue, whatever the mode: a backup goes by it

    static std::set<std::string> Events() { return {"", eventId}; } // the player's own story, and the event that is on
};
