#pragma once
#include <cstdint>

// The engine's clocks, all in seconds since its start. Only Engine::Step moves them.
struct Time {
    static constexpr float FIXED = 0.02f; // length of a fixed step

    inline static float dt = 0;     // of this frame; follows the scale
    inline static float realDt = 0; // of this frame, whatever the scale
    inline static float scale = 1;  // 0 stops the game, not the menus that run in real time
    inline static double game = 0, real = 0;
    inline static double sceneStart = 0; // when the scene was opened, in game time
    inline static std::uint32_t frame = 0;
};
