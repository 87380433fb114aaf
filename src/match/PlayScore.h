#pragma once
#include "match/PlayCounts.h"

// The score of one player in a play.
struct PlayScore : PlayCounts {
    int points = 0, combo = 0, longestCombo = 0;
    int passedNotes = 0; // how many of the player's own notes have passed

    bool operator==(const PlayScore&) const = default;

    // 1 to 99: the lower, the better.
    int TopPercent() const { return GetTopPercent(GetAccuracy(), GetPerfectPercent(passedNotes)); }
};
