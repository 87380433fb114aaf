#pragma once
#include "engine/Fields.h"

// Numbers and switches by which modes of play differ. The scene of each mode sets them.
struct BattleRules {
    bool hasNotes = true;                  // false: the mode shows the chart in its own way, without travelling notes
    bool isHealedByHits = true;            // hits and holds restore health
    bool isNoteReachedUntilPassed = false; // short notes can be hit later than usual, until they have passed
    bool hasRevival = true;                // the player may go on after losing all health
    float revivalHealth = 0;               // health after a revival; 0: the maximum
    bool isForTwo = false;                 // two players share the screen, so nobody's notes sing themselves
    bool isCameraFollowing = true;         // the camera turns to singers, and to objects that the stage names
    bool isRated = true;                   // the best rating of each song is kept
    bool hasOwnRow = false;                // the row of receptors isn't replaced by the stage's or the player's own
    bool isTimingJudged = true;            // false: hits need no timing, so none is shown, and accuracy proves nothing
    bool isTimingShown = true;             // each hit shows how many milliseconds early or late it was
    bool hasLyrics = true;                 // songs that have words show them
    // The line on the head-up display that tells how the play goes; GameUI::UpdateScoreInfo fills in the values. Empty: no line.
    std::string infoLine = "{3} | {4} | Speed:x{5:0.#}{6}Score:{0} | Misses:{1} | Accuracy:{2}% | Rating:{7}";
    std::string infoBreak = "\n"; // stands for {6} in infoLine, between the song and the score
    std::string resultScene;      // empty: the usual result scene

    void Describe(Fields& fields) {
        fields(FIELD(isForTwo))(FIELD(hasNotes))(FIELD(isHealedByHits))(FIELD(isNoteReachedUntilPassed))(FIELD(hasRevival))(
            FIELD(revivalHealth))(FIELD(isCameraFollowing))(FIELD(isRated))(FIELD(hasOwnRow))(FIELD(isTimingJudged))(
            FIELD(isTimingShown))(FIELD(hasLyrics))(FIELD(infoLine))(FIELD(infoBreak))(FIELD(resultScene));
    }
};
