#pragma once
#include "engine/Colour.h"

// How hopping feels. Lengths are units of the road, whose lanes are 2 apart; times are seconds.
struct HopLevelConfig {
    static constexpr float baseSpeed = 15; // of the ball, a second
    static constexpr int LANES = 5;
    static float LaneX(int lane) { return float(lane - LANES / 2) * 2; }

    // ---- where platforms come
    static constexpr float minPlatformGap = 0.15f; // a note that follows sooner gets none
    static constexpr float longNoteStep = 0.2f;    // from one to the next of a note that is held
    // So long before it, a platform may lie that many lanes aside; sooner it is one at most.
    static constexpr float time_change_4_lane = 0.8f, time_change_3_lane = 0.6f, time_change_2_lane = 0.3f;

    // ---- those that slide from side to side
    static constexpr float movingMinGap = 0.5f; // before and after them
    static constexpr int movingChanceStep = 30; // percent by which the chance grows with each that might have
    static constexpr float movingRange = 2, movingSpeed = 1;

    // ---- how well the ball lands: distances from the middle
    static constexpr float perfectDistance = 0.6f, goodDistance = 0.8f, coolDistance = 1.2f, hitDistance = 1.45f;
    static constexpr int missDamage = 2; // times what a miss takes elsewhere

    // ---- the road, in a colour of its own in each level
    static constexpr int THEMES = 4;
    static constexpr Colour themeColors[THEMES] = {
        {0.129f, 0.435f, 0.416f, 1}, {0.365f, 0.137f, 0.871f, 1}, {0.016f, 0.251f, 1, 1}, {0.702f, 0.153f, 0.224f, 1}};
};
