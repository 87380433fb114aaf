#pragma once
#include "match/PlayCounts.h"

// What one player has come to in a play.
struct PlayScore : PlayCounts {
    int points = 0, combo = 0, longestCombo = 0;
    int passedNotes = 0; // of his own

    bool operator==(const PlayScore&) const = default;

    // 1 to 99: the lower, the better.
    int TopPercent() const { return GetTopPercent(GetAccuracy(), GetPerfectPercent(passedNotes)); }
};
