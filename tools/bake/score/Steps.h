#pragma once
#include "bake/score/Chord.h"

namespace score {

// One step of a bar, or one chord or number above it.
struct Step {
    enum Kind { REST, HOLD, NOTE, DEGREE, HIT, CHORD, VALUE } kind = REST;
    double beat = 0, beats = 1; // from the row's start
    int number = 0;             // of a note the pitch, of a degree the degree
    int shift = 0;              // of a degree: semitones up
    float strength = 0.7f;      // 0 to 1
    bool isSlide = false;       // the note before glides there
    Chord chord;
    double value = 0;
};

// What stands between two bar lines. All throw what is wrong with it.
std::vector<Step> ReadNotes(std::string_view bar, int beats);
std::vector<Step> ReadChords(std::string_view bar, int beats);
std::vector<Step> ReadValues(std::string_view bar, int beats, double low, double high);

double ReadNumber(std::string_view text, double low, double high);
std::vector<std::string_view> SplitWords(std::string_view text);

} // namespace score
