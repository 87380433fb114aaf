#pragma once
#include "bake/score/synth/Wave.h"
#include <algorithm>
#include <utility>

namespace score {

// Removes frequencies from a sound, or resonates at one. Its settings can be changed while it runs.
class Filter {
public:
    void Set(float hz, float resonance) { // resonance: 0.5 (soft) to about 20 (ringing)
        float g = std::tan(TAU / 2 * std::min(hz, 0.45f * RATE) / RATE);
        damping = 1 / resonance;
        a1 = 1 / (1 + g * (g + damping));
        a2 = g * a1;
        a3 = g * a2;
    }
    float Low(float x) { return Run(x), low; }
    float Band(float x) { return Run(x), band * damping; } // as loud as the input at this frequency
    float High(float x) { return Run(x), x - damping * band - low; }

private:
    void Run(float x) {
        float v3 = x - s2;
        band = a1 * s1 + a2 * v3;
        low = s2 + a2 * s1 + a3 * v3;
        s1 = 2 * band - s1;
        s2 = 2 * low - s2;
    }
    float damping = 1, a1 = 0, a2 = 0, a3 = 0, s1 = 0, s2 = 0, band = 0, low = 0;
};

// Loudness of a note over time: seconds of each phase; `sustain` is the level while the key is held, 0 to 1.
struct Envelope {
    float attack, decay, sustain, release;
};

class EnvelopeRun {
public:
    EnvelopeRun(const Envelope& e, int held)
        : sustain(e.sustain), rise(Rate(e.attack / 1.5f)), fall(Rate(e.decay / 3)), end(Rate(e.release / 5)), held(held) {}
    float Next() {
        if (frame++ >= held) return level -= level * end;
        if (isRising) {
            level += (1.3f - level) * rise; // aims above 1, so that it reaches 1 in time
            if (level >= 1) isRising = false;
            return level = std::min(level, 1.0f);
        }
        return level += (sustain - level) * fall;
    }

private:
    static float Rate(float seconds) { return 1 - std::exp(-1 / (std::max(seconds, 1e-4f) * RATE)); }
    float sustain, rise, fall, end, level = 0;
    int held, frame = 0;
    bool isRising = true;
};

// A level that falls to about a third in the given seconds.
struct Fade {
    float level, factor;
    explicit Fade(float seconds, float level = 1) : level(level), factor(std::exp(-1 / (seconds * RATE))) {}
    float Next() { return std::exchange(level, level * factor); }
};

} // namespace score
