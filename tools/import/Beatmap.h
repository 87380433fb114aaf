#pragma once
#include "engine/data/Result.h"
#include <string_view>
#include <vector>

// A song of another rhythm game, with the values that our charts need. Times are in milliseconds.
struct Beatmap {
    struct TimingPoint {
        double time = 0, beatLength = 0; // negative beatLength: changes only the speed, in percent of the last tempo
        bool setsTempo = true;
    };
    struct Note {
        double time = 0, length = 0; // length 0: the note is only tapped
        int lane = 0;
        int sound = 0; // 2, 4 and 8 stand for special sounds
    };

    std::string title, artist, audioFile;
    double difficulty = 0; // 0 to 10
    std::vector<TimingPoint> timing;
    std::vector<Note> notes;
    int soundSet = 0, soundIndex = 0; // numbers of the sounds that the notes use

    double BeatLength() const; // length of a beat at the first tempo, in milliseconds
};

// Fails if the text isn't a beatmap, or has no notes or no tempo.
Result ReadBeatmap(std::string_view text, Beatmap& beatmap);
