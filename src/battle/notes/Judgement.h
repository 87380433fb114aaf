#pragma once
#include "core/config/GameConfig.h"
#include <algorithm>
#include <cmath>

// Rules for how good a touch is, and which notes a touch reaches. They are the same for falling and rising notes.
// `ahead`: units that a note still has to travel to its line. `aside`: units from a finger to the middle of a note's lane.
// `size`: units from a note's head to its end. `scale`: widens the limits for fast notes.

constexpr float LANE_WIDTH = 1.4f; // units; the limits for `aside` are meant for lanes of this width

enum class Judgement : int { PERFECT, GOOD, COOL, BAD };

inline Judgement Judge(float ahead, float scale) {
    float distance = std::abs(ahead) / scale;
    return distance <= 0.5f    ? Judgement::PERFECT
           : distance <= 0.75f ? Judgement::GOOD
           : distance <= 0.9f  ? Judgement::COOL
                               : Judgement::BAD;
}

// Units from the middle of a note's head to the end of the note.
inline float BodyReach(float size) {
    float half = GameConfig::DEFAULT_BOX_SIZE / 2;
    return std::max(half, size - half);
}

// The note can no longer be touched.
inline bool HasPassed(float ahead, float size, float scale) {
    return ahead + BodyReach(size) + GameConfig::OFFSET_BOX_TOUCHED * scale < 0;
}

// A finger lies exactly on the note.
inline bool IsOnNote(float aside, float ahead, float size) {
    return std::abs(aside) <= 0.79f && ahead <= GameConfig::DEFAULT_BOX_SIZE / 2 && -ahead <= BodyReach(size);
}

// A finger is close enough to touch the note. isUntilPassed: short notes can be touched until HasPassed.
inline bool IsNearNote(float aside, float ahead, float size, float scale, bool isUntilPassed) {
    float band = GameConfig::OFFSET_BOX_TOUCHED * scale, reach = std::max(band, BodyReach(size));
    if (isUntilPassed) reach = BodyReach(size) + (size <= GameConfig::DEFAULT_BOX_SIZE ? band : 0);
    return std::abs(aside) <= 1.09f && ahead <= band && -ahead <= reach;
}
