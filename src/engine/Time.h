#pragma once
#include <cstdint>

// The engine's clocks, all in seconds since its start. Only Engine::Step moves them.
struct Time {
    static constexpr float FIXED = 0.02f; // seconds between two fixed steps

    inline static float dt = 0;     // seconds since the last frame, times `scale`
    inline static float realDt = 0; // seconds since the last frame, whatever the scale
    inline static float scale = 1;  // 0 pauses the game, but not menus, which run in real time
    inline static double game = 0, real = 0;
    inline static double sceneStart = 0; // game time at which the scene was opened
    inline static std::uint32_t frame = 0;
};
