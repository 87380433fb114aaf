#pragma once
#include "core/GameMode.h"

// What decides which buttons a result has.
struct FinishedPlay {
    GameMode mode = GameMode::FreePlay;
    bool isWon = true, isCustomSong = false;
    bool isSongOpen = true;                           // false: played for an ad
    bool isNextOpen = true;                           // also true if there is no next song
    bool canWatchForNext = false, canBuyNext = false; // ways to unlock the next song
    bool isAnotherOpen = false;                       // a later song is open, but the next one isn't
    bool isPracticeOffered = false;
    bool isOfStory = false; // only a victory leads on to the next song
};

// The buttons of a result. The one to the menu is always there.
struct ResultButtons {
    bool next = false, unlockAndNext = false, unlockByCoinAndNext = false;
    bool nextOpen = false; // to a later song, while the next one is locked
    bool replay = false, unlockAndReplay = false, replayPractice = false;

    static ResultButtons For(const FinishedPlay& play);
    bool operator==(const ResultButtons&) const = default;
};
