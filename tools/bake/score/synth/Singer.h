#pragma once
#include "bake/score/synth/Instrument.h"

namespace score {

// The body that a cartoon voice comes from.
struct Throat {
    float size;         // 1 is a grown man's; smaller ones sound brighter and younger
    float breath;       // air in the voice
    float growl;        // 0 to 1
    float vibrato;      // semitones
    float vibratoSpeed; // Hz
    float scoop;        // semitones from which a note is reached after a pause
    float edge;         // the plain buzz beside the vowel, which carries the pitch through a loud band
};
void Sing(const Throat& throat, const Note& note, Stereo& out);

} // namespace score
