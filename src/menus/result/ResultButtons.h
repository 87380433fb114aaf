#pragma once
#include "core/GameMode.h"

// What decides which buttons the result of a play has.
struct FinishedPlay {
    GameMode mode = GameMode::FreePlay;
    bool isWon = true;
    bool hasCustomOptions = false;                    // the player had changed something in the song's options
    bool isSongUnlocked = true;                       // false: an ad has paid for this one play
    bool isNextUnlocked = true;                       // also true if there is no next song
    bool canWatchForNext = false, canBuyNext = false; // ads, or coins, can unlock the next song
    bool isLaterUnlocked = false;                     // the next song is locked, but a later one isn't
    bool isPracticeOffered = false;
    bool isOfStory = false; // the song was practised for the story, where only a victory leads to the next song
};

// The buttons of a result. The one to the menu is always there.
struct ResultButtons {
    bool next = false, unlockAndNext = false, unlockByCoinAndNext = false;
    bool nextOpen = false; // leads to a later song, as the next one is locked
    bool replay = false, unlockAndReplay = false, replayPractice = false;

    static ResultButtons For(const FinishedPlay& play);
    bool operator==(const ResultButtons&) const = default;
};
