#pragma once
#include "core/GameMode.h"

// What decides on the ways on from a song.
struct FinishedPlay {
    GameMode mode = GameMode::FreePlay;
    bool isWon = true, isCustomSong = false;
    bool isSongOpen = true;                           // else it was played for an ad
    bool isNextOpen = true;                           // also where none follows
    bool canWatchForNext = false, canBuyNext = false; // to open it
    bool isAnotherOpen = false;                       // a later song, when the next one isn't
    bool isPracticeOffered = false;
    bool isOfStory = false; // in which only a won song leads on
};

// Which of them the result offers. The menu can be had after every song.
struct ResultButtons {
    bool next = false, unlockAndNext = false, unlockByCoinAndNext = false;
    bool nextOpen = false; // beside what unlocks the next one
    bool replay = false, unlockAndReplay = false, replayPractice = false;

    static ResultButtons For(const FinishedPlay& play);
    bool operator==(const ResultButtons&) const = default;
};
