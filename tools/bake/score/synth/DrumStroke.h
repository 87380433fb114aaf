#pragma once
#include "bake/score/synth/Instrument.h"
#include "bake/score/synth/Shapers.h"

namespace score {

// A stroke on a drum, composed of falling tones, noise and metallic sounds. Soft strokes are duller than loud ones, and each is
// slightly different.
class DrumStroke {
public:
    DrumStroke(const Note& note, Stereo& out)
        : note(note), out(out), seed(std::uint32_t(note.beat * 96) * 31), chance(Noise(seed + 3).Next()) {}
    const Note& note;

    void Start(double seconds); // call this first; seconds: the longest time that the drum may sound

    // A drum skin, whose pitch falls from one frequency to the other.
    void Skin(float from, float to, float bend, float ring, float gain, float pan = 0);

    struct Sound {
        float low, high; // Hz; the range of tones that are heard
        float ring, gain;
        float width = 0, pan = 0, after = 0, attack = 0; // after, attack: seconds
    };
    void Hiss(const Sound& sound);
    void Metal(float pitch, const Sound& sound); // square waves without a common pitch, as in a cymbal
    void Swell(float octaves, float gain);       // wind that gets louder over the whole note

    void Drive(float drive);
    void Damp(double held, float seconds); // ends the sound as a hand or foot would

private:
    std::size_t End(float ring) const; // frame from which on the drum can't be heard any more
    Stereo& out;
    std::uint32_t seed;
    float chance; // -1 to 1, random for each stroke
};

} // namespace score
