#pragma once
#include "core/config/GameConfig.h"
#include <algorithm>
#include <cmath>

// Rules for how good a touch is, and which notes it reaches. `ahead`: units that a note still has to travel to its line. `scale`:
// widens the limits for fast notes. Falling and rising notes have the same rules.

constexpr float LANE_WIDTH = 1.4f; // the usual width in units; in wider lanes a finger may be further from a note

enum class Judgement : int { PERFECT, GOOD, COOL, BAD };

inline Judgement Judge(float ahead, float scale) {
    float distance = std::abs(ahead) / scale;
    return distance <= 0.5f    ? Judgement::PERFECT
           : distance <= 0.75f ? Judgement::GOOD
           : distance <= 0.9f  ? Judgement::COOL
                               : Judgement::BAD;
}

// Units from a note's middle to its end. `size` is the length of its body, and small for a short note.
inline float BodyReach(float size) {
    float half = GameConfig::DEFAULT_BOX_SIZE / 2;
    return std::max(half, size - half);
}

// The note can no longer be touched.
inline bool HasPassed(float ahead, float size, float scale) {
    return ahead + BodyReach(size) + GameConfig::OFFSET_BOX_TOUCHED * scale < 0;
}

// True if a finger lies exactly on the note, `aside` units from its middle. Without such a note, IsNearNote finds one close by.
inline bool IsOnNote(float aside, float ahead, float size) {
    return std::abs(aside) <= 0.79f && ahead <= GameConfig::DEFAULT_BOX_SIZE / 2 && -ahead <= BodyReach(size);
}
// isUntilPassed: short notes can be touched until HasPassed.
inline bool IsNearNote(float aside, float ahead, float size, float scale, bool isUntilPassed) {
    float band = GameConfig::OFFSET_BOX_TOUCHED * scale, reach = std::max(band, BodyReach(size));
    if (isUntilPassed) reach = BodyReach(size) + (size <= GameConfig::DEFAULT_BOX_SIZE ? band : 0);
    return std::abs(aside) <= 1.09f && ahead <= band && -ahead <= reach;
}
