#pragma once
#include <string>
#include <vector>

// What core needs to know of songs and level. They are managed in a higher room, which keeps this up to date.
struct LevelContext {
    struct ListedSong {
        std::string id, weekId;
    };
    inline static std::string eventId; // part of stored keys, so that each event has its own; empty outside of event weeks
    inline static std::vector<ListedSong> listSong; // those that can be played now
};
