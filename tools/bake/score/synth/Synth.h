#pragma once
#include "bake/score/synth/Instrument.h"
#include "bake/score/synth/Shapers.h"

namespace score {

// An analogue synthesiser's knobs.
struct Patch {
    const Wave& (*wave)() = Wave::Saw;
    int saws = 1;              // at each side, if they are spread
    float detune = 0;          // semitones between the outer ones
    float spread = 0;          // 0: all in the middle, 1: half of them at each side
    float square = 0, sub = 0; // loudness beside the saws; the sub is a sine
    float cutoff = 1000;       // Hz, at middle C; it follows the pitch by half
    float sweep = 0;           // octaves by which the filter's envelope opens it
    float resonance = 0.7f;
    float drive = 1;
    float scoop = 0, vibrato = 0; // semitones
    float breath = 0;             // octaves by which the filter slowly opens and closes, the sides in turn
    Envelope loudness{0.005f, 0.3f, 0.7f, 0.1f}, filter{0.001f, 0.3f, 0, 0.1f};
    float gain = 1;
};
void PlayPatch(const Patch& patch, const Note& note, Stereo& out);

float GlideOf(float seconds, double length);    // of a note this long: at most a third, so that it reaches its pitch
float PitchAt(const Note& note, float seconds); // with its slides
void PlayElectricPiano(const Note& note, Stereo& out);

// Something that is struck and rings: a bar, a bell. The partials are multiples of the pitch.
struct Struck {
    struct Partial {
        float ratio, loudness, seconds;
    };
    std::vector<Partial> partials;
    float knock; // loudness of the stick
};
void PlayStruck(const Struck& body, const Note& note, Stereo& out);

// Plucked strings and what carries their sound. All that are struck together go through the same drive, and so growl at each
// other.
struct Plucked {
    float pick;      // Hz up to which it is struck; hard strokes are brighter
    float scrape;    // noise of the finger or the plectrum
    float ring;      // what is left of it after one turn
    float low, high; // Hz, what the body lets through
    float drive, gain;
};
void PlayString(const Plucked& string, const Note& note, Stereo& out);

} // namespace score
