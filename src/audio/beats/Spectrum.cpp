/*
 * Turns a piece of sound into the strengths of its tones with a fast Fourier transform. The
 * constructor works out the tables once; each call to Of fades the samples out at both ends,
 * transforms them in place and overwrites the last result.
 */
#include "audio/beats/Spectrum.h"
#include <cmath>

Spectrum::Spectrum(int size)
    : window(std::size_t(size)), magnitudes(window.size() / 2 + 1), turns(window.size() / 2), values(window.size()) {
    for (std::size_t i = 0; i < window.size(); i++) window[i] = 0.5f - 0.5f * std::cos(2 * float(M_PI) * i / (size - 1));
    for (std::size_t i = 0; i < turns.size(); i++) turns[i] = std::polar(1.f, -2 * float(M_PI) * i / size);
}

const std::vector<float>& Spectrum::Of(const float* samples) {
    std::size_t size = values.size();
    // The steps below need the samples in bit-reversed order.
    for (std::size_t i = 0, mirrored = 0; i < size; i++) {
        values[mirrored] = samples[i] * window[i];
        // Adds 1 from the top bit down: for a size of 8, `mirrored` goes 0, 4, 2, 6, 1.
        std::size_t bit = size / 2;
        for (; bit && (mirrored & bit); bit /= 2) mirrored ^= bit;
        mirrored |= bit;
    }
    for (std::size_t half = 1; half < size; half *= 2)
        for (std::size_t start = 0; start < size; start += 2 * half)
            for (std::size_t i = 0; i < half; i++) {
                auto &low = values[start + i], &high = values[start + i + half];
                // Both results need the old `high`, so its turned copy is taken first.
                std::complex<float> turned = high * turns[i * (size / 2 / half)];
                high = low - turned;
                low += turned;
            }
    for (std::size_t i = 0; i < magnitudes.size(); i++) magnitudes[i] = std::abs(values[i]);
    return magnitudes;
}
