#pragma once
#include <complex>
#include <vector>

// Measures how strong each tone is in a short piece of sound.
class Spectrum {
public:
    explicit Spectrum(int size); // samples per piece; a power of two

    // Strengths from 0 Hz to half the sample rate, in steps of rate / size. Valid until the next call.
    const std::vector<float>& Of(const float* samples);

private:
    std::vector<float> window, magnitudes;
    std::vector<std::complex<float>> turns, values;
};
