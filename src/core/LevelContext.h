#pragma once
#include "engine/PerRun.h"
#include <set>
#include <string>
#include <vector>

// What core needs to know of songs and of the one being played. A higher room manages them and keeps this up to date.
struct LevelContext {
    struct ListedSong {
        std::string id, weekId;
        int week = 0; // the week's place in the story; 0 is the tutorial's
    };
    // Parts of stored keys. eventId is empty outside of event weeks; triedSinger is the one of the character test.
    inline static std::string eventId = PerRun(eventId), triedSinger = PerRun(triedSinger, "fox");
    inline static std::vector<ListedSong> listSong = PerRun(listSong); // the whole catalogue, in every mode; backups go by it

    static std::set<std::string> Events() { return {"", eventId}; } // "" stands for the story
};
