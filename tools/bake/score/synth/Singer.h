#pragma once
#include "bake/score/synth/Instrument.h"
#include "bake/score/synth/Wave.h"

namespace score {

// The settings of a cartoon voice.
struct Throat {
    float size;                        // 1 is an adult man; smaller throats sound brighter and younger
    float breath;                      // amount of air in the voice
    float growl;                       // 0 to 1
    float vibrato;                     // semitones
    float vibratoSpeed;                // Hz
    float scoop;                       // semitones below the note from which it is reached after a pause
    float buzz;                        // a square wave beside the vowel, by which the melody is heard through a loud band
    float whistle = 0;                 // a pure tone beside the vowel, as in a hoot
    float glide = 0.05f;               // seconds to glide from one note to the next
    float detune = 0.1f;               // semitones between the two vocal cords
    const Wave& (*wave)() = Wave::Saw; // waveform of the vocal cords
};
void Sing(const Throat& throat, const Note& note, Stereo& out);

} // namespace score
