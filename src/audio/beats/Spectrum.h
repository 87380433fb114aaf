#pragma once
#include <complex>
#include <vector>

// How strong each tone is in a short stretch of sound.
class Spectrum {
public:
    explicit Spectrum(int size); // samples of a stretch, a power of two

    // From 0 Hz up to half the rate, in steps of rate / size. Holds until the next call.
    const std::vector<float>& Of(const float* samples);

private:
    std::vector<float> window, magnitudes;
    std::vector<std::complex<float>> turns, values;
};
