#pragma once
#include "bake/score/synth/Instrument.h"
#include "bake/score/synth/Wave.h"

namespace score {

// The body that a cartoon voice comes from.
struct Throat {
    float size;          // 1 is a grown man's; smaller ones sound brighter and younger
    float breath;        // air in the voice
    float growl;         // 0 to 1
    float vibrato;       // semitones
    float vibratoSpeed;  // Hz
    float scoop;         // semitones from which a note is reached after a pause
    float edge;          // the plain buzz beside the vowel, which carries the pitch through a loud band
    float whistle = 0;   // a plain tone beside the vowel, as in a hoot
    float glide = 0.05f; // seconds from one note to the next
    float apart = 0.1f;  // semitones between the two voices in the throat
    const Wave& (*cords)() = Wave::Saw;
};
void Sing(const Throat& throat, const Note& note, Stereo& out);

} // namespace score
