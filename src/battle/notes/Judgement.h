#pragma once
#include "core/config/GameConfig.h"
#include <algorithm>
#include <cmath>

// How good a touch is, and which notes it reaches. Everything is measured in `ahead`, the units that a note still has to travel
// to its line, and in the scale that the clock gives for its speed: whether notes fall or rise is none of these rules' business.

constexpr float LANE_WIDTH = 1.4f; // usually. Where lanes are wider, a finger may be further aside

enum class Judgement : int { PERFECT, GOOD, COOL, BAD };

inline Judgement Judge(float ahead, float scale) {
    float distance = std::abs(ahead) / scale;
    return distance <= 0.5f    ? Judgement::PERFECT
           : distance <= 0.75f ? Judgement::GOOD
           : distance <= 0.9f  ? Judgement::COOL
                               : Judgement::BAD;
}

// How far a note reaches from its middle to its end. `size` is that of its body; a single note has none.
inline float BodyReach(float size) {
    float half = GameConfig::DEFAULT_BOX_SIZE / 2;
    return std::max(half, size - half);
}

// It can't be touched any more.
inline bool HasPassed(float ahead, float size, float scale) {
    return ahead + BodyReach(size) + GameConfig::OFFSET_BOX_TOUCHED * scale < 0;
}

// Whether a finger reaches a note that lies `aside` from it. Where none is exactly under the finger, one close to it will do.
inline bool IsOnNote(float aside, float ahead, float size) {
    return std::abs(aside) <= 0.79f && ahead <= GameConfig::DEFAULT_BOX_SIZE / 2 && -ahead <= BodyReach(size);
}
// In some modes that holds for a single note until it has passed.
inline bool IsNearNote(float aside, float ahead, float size, float scale, bool isUntilPassed) {
    float band = GameConfig::OFFSET_BOX_TOUCHED * scale, reach = std::max(band, BodyReach(size));
    if (isUntilPassed) reach = BodyReach(size) + (size <= GameConfig::DEFAULT_BOX_SIZE ? band : 0);
    return std::abs(aside) <= 1.09f && ahead <= band && -ahead <= reach;
}
