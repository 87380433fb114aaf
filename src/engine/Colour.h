#pragma once
#include <cstdint>

// Red, green, blue and alpha from 0 to 1. Content writes "#ff6f61", "#ff6f6180" with alpha, or a name of the palette: "coral".
struct Colour {
    float r = 1, g = 1, b = 1, a = 1;

    static Colour Hex(std::uint32_t rgb) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, 1};
    }
    Colour Faded(float alpha) const { return {r, g, b, a * alpha}; }
    Colour operator*(Colour by) const { return {r * by.r, g * by.g, b * by.b, a * by.a}; } // tinted by another colour
    bool operator==(const Colour&) const = default;
};
