#pragma once
#include <cstdint>

// The engine's clocks, in seconds since its start. Only Engine::Step moves them.
struct Time {
    static constexpr float FIXED = 0.02f; // seconds between two fixed steps

    inline static float dt = 0;            // seconds since the last frame, times `scale`
    inline static float realDt = 0;        // seconds since the last frame, whatever the scale
    inline static float scale = 1;         // speed of game time; 0 pauses the game, but not menus, which run in real time
    inline static double game = 0;         // seconds of game time since the engine's start
    inline static double real = 0;         // seconds since the engine's start, whatever the scale
    inline static double sceneStart = 0;   // game time at which the scene was opened
    inline static std::uint32_t frame = 0; // number of the present frame
};
