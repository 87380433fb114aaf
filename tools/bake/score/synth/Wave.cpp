/*
 * Builds each waveform at its first use by adding up sines, keeping a copy of the growing sum at
 * each step, and picks for a frequency the copy with the most harmonics that fit below HIGHEST.
 */
#include "bake/score/synth/Wave.h"
#include <algorithm>

namespace score {

static constexpr float STEP = 1.25f, HIGHEST = 19000; // Hz

Wave::Wave(float (*strength)(int harmonic)) {
    std::vector<float> sine(SIZE), sum(SIZE + 1);
    for (int i = 0; i < SIZE; i++) sine[i] = std::sin(TAU * i / SIZE);
    int harmonic = 1;
    for (float count = 1; count < SIZE / 2; count *= STEP) {
        for (; harmonic <= int(count); harmonic++)
            if (float loud = strength(harmonic); loud != 0)
                for (int i = 0; i < SIZE; i++) sum[i] += loud * sine[i * harmonic % SIZE];
        // Oscillator also reads the value behind its place, so the first one is repeated at the
        // end.
        sum[SIZE] = sum[0];
        tables.push_back(sum);
    }
}

const float* Wave::For(float frequency) const {
    float harmonics = std::max(HIGHEST / frequency, 1.0f);
    // At 440 Hz, 43.2 harmonics fit: the quotient is 16.9, so table 16 with its 35 harmonics is
    // taken.
    auto index = std::size_t(std::log(harmonics) / std::log(STEP) + 1e-4f);
    return tables[std::min(index, tables.size() - 1)].data();
}

const Wave& Wave::Saw() {
    static const Wave wave([](int h) { return 0.6f / h; });
    return wave;
}

const Wave& Wave::Square() {
    static const Wave wave([](int h) { return h % 2 ? 1.1f / h : 0; });
    return wave;
}

const Wave& Wave::Sine() {
    static const Wave wave([](int h) { return h == 1 ? 1.0f : 0; });
    return wave;
}

const Wave& Wave::Organ() {
    static const Wave wave([](int h) {
        static const float BARS[] = {0.6f, 0.45f, 0.3f, 0.12f, 0, 0.1f, 0, 0.08f};
        return h <= 8 ? BARS[h - 1] : 0;
    });
    return wave;
}

} // namespace score
