#pragma once
#include "songs/chart/BoxBaseData.h"
#include <vector>

// A part of a song that begins and ends with turns of the player.
struct SongPart {
    float from = 0, to = 0; // song time in seconds at which the first and the last note start

    // Chooses a part of at least so many seconds. `place`: 0 for the earliest part of the song, 1 for the latest.
    static SongPart Choose(const std::vector<BoxBaseData>& chart, float seconds, float place);
};
