#pragma once
#include "bake/score/Chord.h"

namespace score {

// A note or rest of a bar, or a chord or number above it.
struct Step {
    enum Kind { REST, HOLD, NOTE, DEGREE, HIT, CHORD, VALUE } kind = REST;
    double beat = 0, beats = 1; // place and length in beats, from the row's start
    int number = 0;             // pitch of a NOTE, or degree of a DEGREE
    int shift = 0;              // semitones added to a DEGREE
    float strength = 0.7f;      // 0 to 1
    bool isSlide = false;       // the last note glides to this one
    Chord chord;
    double value = 0; // number of a VALUE
};

// ReadNotes, ReadChords and ReadValues read the text between two bar lines. Mistakes throw an error text.
std::vector<Step> ReadNotes(std::string_view bar, int beats);
std::vector<Step> ReadChords(std::string_view bar, int beats);
std::vector<Step> ReadValues(std::string_view bar, int beats, double low, double high);

double ReadNumber(std::string_view text, double low, double high);
std::vector<std::string_view> SplitWords(std::string_view text);

} // namespace score
