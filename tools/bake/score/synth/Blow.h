#pragma once
#include "bake/score/synth/Instrument.h"
#include "bake/score/synth/Shapers.h"

namespace score {

// One blow on a drum, put together from tones that fall, noise and metal. Soft blows are duller than loud ones, and no two are
// quite the same.
class Blow {
public:
    Blow(const Note& note, Stereo& out)
        : note(note), out(out), seed(std::uint32_t(note.beat * 96) * 31), chance(Noise(seed + 3).Next()) {}
    const Note& note;

    void Start(double seconds); // first, with the longest time that it can sound

    // A skin: its pitch falls from one frequency to the other.
    void Skin(float from, float to, float bend, float ring, float gain, float pan = 0);

    struct Sound {
        float low, high; // Hz, what is let through
        float ring, gain;
        float width = 0, pan = 0, after = 0, attack = 0; // seconds
    };
    void Hiss(const Sound& s);
    void Metal(float pitch, const Sound& s); // squares that have nothing to do with each other, as in a cymbal
    void Swell(float octaves, float gain);   // wind that rises over the whole note

    void Drive(float drive);
    void Damp(double held, float seconds); // hands or a foot end it

private:
    std::size_t End(float ring) const; // from there on it can't be heard any more
    Stereo& out;
    std::uint32_t seed;
    float chance; // -1 to 1
};

} // namespace score
