#pragma once
#include "engine/data/Result.h"
#include <string_view>
#include <vector>

// A song for another rhythm game, as far as a chart can be made of it. Times are in milliseconds.
struct Beatmap {
    struct TimingPoint {
        double time = 0, beatLength = 0; // negative: it only changes the speed, in percent of the one before
        bool setsTempo = true;
    };
    struct Note {
        double time = 0, length = 0; // 0: it is only tapped
        int lane = 0;
        int sound = 0; // 2, 4 and 8 have sounds of their own
    };

    std::string title, artist, audioFile;
    double difficulty = 0; // 0 to 10
    std::vector<TimingPoint> timing;
    std::vector<Note> notes;
    int soundSet = 0, soundIndex = 0; // from which its notes take their sounds

    double BeatLength() const; // of its first tempo
};

// Fails where the text is no beatmap, or has no notes or no tempo.
Result ReadBeatmap(std::string_view text, Beatmap& beatmap);
