#pragma once
#include "engine/Colour.h"

// Constants of the hopping mode. Lengths are units of the road, whose lanes are 2 units apart. Times are seconds.
struct HopLevelConfig {
    static constexpr float baseSpeed = 15; // units that the ball travels in a second
    static constexpr int LANES = 5;
    static float LaneX(int lane) { return float(lane - LANES / 2) * 2; }

    // ---- platforms
    static constexpr float minPlatformGap = 0.15f; // notes that follow sooner get no platform
    static constexpr float longNoteStep = 0.2f;    // time between two platforms of a held note
    // The next platform may lie up to 4, 3 or 2 lanes away if it comes at least this much later; otherwise 1 lane.
    static constexpr float time_change_4_lane = 0.8f, time_change_3_lane = 0.6f, time_change_2_lane = 0.3f;

    // ---- platforms that slide from side to side
    static constexpr float movingMinGap = 0.5f; // free time that a moving platform needs before and after it
    static constexpr int movingChanceStep = 30; // percent by which the chance of a moving platform grows while none comes
    static constexpr float movingRange = 2, movingSpeed = 1; // units to either side; radians of the swing in a second

    // ---- judging where the ball lands: distances from the middle of the platform
    static constexpr float perfectDistance = 0.6f, goodDistance = 0.8f, coolDistance = 1.2f, hitDistance = 1.45f;
    static constexpr int missDamage = 2; // factor on the usual damage of a miss

    // ---- the road; each level has another colour
    static constexpr int THEMES = 4;
    static constexpr Colour themeColors[THEMES] = {
        {0.129f, 0.435f, 0.416f, 1}, {0.365f, 0.137f, 0.871f, 1}, {0.016f, 0.251f, 1, 1}, {0.702f, 0.153f, 0.224f, 1}};
};
