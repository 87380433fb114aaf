#pragma once
#include "songs/chart/BoxBaseData.h"
#include <vector>

// Some seconds of a song. It begins with a turn of the player's, and ends with one.
struct SongPart {
    float from = 0, to = 0; // the starts of its first note and of its last one

    // `place`: 0 to 1, from the first place where it could begin to the last one.
    static SongPart Choose(const std::vector<BoxBaseData>& chart, float seconds, float place);
};
