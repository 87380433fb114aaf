#pragma once
#include "bake/score/synth/Stereo.h"
#include <cmath>
#include <cstdint>

namespace score {

constexpr float TAU = 6.2831853f;
constexpr int CONTROL = 16; // frames between two updates of pitch and filters

inline float FrequencyOf(float pitch) { return 440 * std::exp2((pitch - 69) / 12); }

// One period of a waveform in versions with fewer and fewer harmonics, since high notes would make the highest ones whistle.
class Wave {
public:
    explicit Wave(float (*strength)(int harmonic));
    const float* For(float frequency) const;

    static const Wave& Saw();
    static const Wave& Square();
    static const Wave& Sine();
    static const Wave& Organ();

    static constexpr int BITS = 11, SIZE = 1 << BITS;

private:
    std::vector<std::vector<float>> tables; // each has a quarter more harmonics than the last
};

// Plays a waveform. The phase uses all 32 bits for a full turn.
struct Oscillator {
    const Wave* wave;
    std::uint32_t phase = 0, step = 0;
    const float* table = nullptr;

    explicit Oscillator(const Wave& wave, float turns = 0)
        : wave(&wave), phase(std::uint32_t(std::int64_t(turns * 4294967296.0))) {}
    void Tune(float frequency) {
        step = std::uint32_t(double(frequency) / RATE * 4294967296.0);
        table = wave->For(frequency);
    }
    float Next() {
        phase += step;
        std::uint32_t place = phase >> (32 - Wave::BITS);
        float part = float(phase << Wave::BITS) * (1 / 4294967296.0f);
        return table[place] + (table[place + 1] - table[place]) * part;
    }
};

// White noise, which is the same in every run.
struct Noise {
    std::uint32_t state;
    explicit Noise(std::uint32_t seed) : state(seed * 2654435761u + 1) {}
    float Next() { // -1 to 1
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return float(std::int32_t(state)) * (1 / 2147483648.0f);
    }
};

// Gentle overdrive: quiet sounds stay as they are, loud ones are bent towards 1.
inline float Warm(float x) {
    x = x < -3 ? -3 : x > 3 ? 3 : x;
    return x * (27 + x * x) / (27 + 9 * x * x);
}

} // namespace score
