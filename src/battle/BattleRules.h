#pragma once
#include "engine/Fields.h"

// In which numbers and switches the ways to play a song differ. The scene gives them.
struct BattleRules {
    bool hasNotes = true;                  // that travel; else the mode shows the chart in a way of its own
    bool isHealedByHits = true;            // and by notes that are held
    bool isNoteReachedUntilPassed = false; // a single one; else for as long as one that comes early
    bool hasRevival = true;                // a lost song can go on
    float revivalHealth = 0;               // with which it does; 0: with all
    bool isCameraFollowing = true;         // whoever sings, and what the stage names
    bool isRated = true;                   // among the player's best plays of the song
    bool hasOwnRow = false;                // neither stages nor the player put another one in its place
    bool isTimingJudged = true;            // else hits are perfect without it, and prove no accuracy
    bool isTimingShown = true;             // below the word that judges a hit
    bool hasLyrics = true;                 // the song's words are shown where it has any
    // How it goes, on the head-up display: GameUI says what the numbers stand for. Empty: it isn't shown.
    std::string infoLine = "{3} | {4} | Speed:x{5:0.#}{6}Score:{0} | Misses:{1} | Accuracy:{2}% | Rating:{7}";
    std::string infoBreak = "\n"; // in it, between the song and how it goes
    std::string resultScene;      // empty: the usual one

    void Describe(Fields& fields) {
        fields(FIELD(hasNotes))(FIELD(isHealedByHits))(FIELD(isNoteReachedUntilPassed))(FIELD(hasRevival))(FIELD(revivalHealth))(
            FIELD(isCameraFollowing))(FIELD(isRated))(FIELD(hasOwnRow))(FIELD(isTimingJudged))(FIELD(isTimingShown))(
            FIELD(hasLyrics))(FIELD(infoLine))(FIELD(infoBreak))(FIELD(resultScene));
    }
};
