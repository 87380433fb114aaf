#pragma once
#include "bake/score/synth/Instrument.h"
#include "bake/score/synth/Shapers.h"

namespace score {

// The settings of an analogue synthesiser.
struct Patch {
    const Wave& (*wave)() = Wave::Saw;
    int saws = 1;              // number of oscillators; of each side if spread is above 0
    float detune = 0;          // semitones between the lowest and highest oscillator
    float spread = 0;          // 0: all in the middle; 1: half of the oscillators on each side
    float square = 0, sub = 0; // loudness of a square wave, and of a sine
    float cutoff = 1000;       // Hz at middle C; for other notes it follows the pitch by half
    float sweep = 0;           // octaves by which `filter` opens the cutoff
    float resonance = 0.7f;
    float drive = 1;
    float scoop = 0, vibrato = 0; // semitones
    float breath = 0;             // octaves by which the cutoff slowly moves, on each side in turn
    Envelope loudness{0.005f, 0.3f, 0.7f, 0.1f}, filter{0.001f, 0.3f, 0, 0.1f};
    float gain = 1;
};
void PlayPatch(const Patch& patch, const Note& note, Stereo& out);

float GlideOf(float seconds, double length);    // at most a third of the note, so that it reaches its pitch
float PitchAt(const Note& note, float seconds); // including slides
void PlayElectricPiano(const Note& note, Stereo& out);

// Something that rings when it is struck, such as a bar or a bell. Partials are multiples of the note's frequency.
struct Struck {
    struct Partial {
        float ratio, loudness, seconds;
    };
    std::vector<Partial> partials;
    float knock; // loudness of the stick's knock
};
void PlayStruck(const Struck& body, const Note& note, Stereo& out);

// Plucked strings and their body. Those struck together share one overdrive, so their tones distort each other.
struct Plucked {
    float pick;      // Hz up to which the pluck has tones; strong plucks are brighter
    float scrape;    // noise of the finger or plectrum
    float ring;      // what is left of the sound after each vibration
    float low, high; // Hz; range of tones that the body lets through
    float drive, gain;
};
void PlayString(const Plucked& plucked, const Note& note, Stereo& out);

} // namespace score
