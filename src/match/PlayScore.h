#pragma once
#include "match/PlayCounts.h"

// The score of one player in a play.
struct PlayScore : PlayCounts {
    int points = 0, combo = 0, longestCombo = 0;
    int passedNotes = 0; // notes of the player that have left the screen

    bool operator==(const PlayScore&) const = default;

    int TopPercent() const { return GetTopPercent(GetAccuracy(), GetPerfectPercent(passedNotes)); } // see GetTopPercent
};
