#pragma once
#include "core/config/GameConfig.h"
#include "engine/PerRun.h"
#include <array>

// Boosts that the player has taken along into a play, which uses them up.
struct ActiveBoostState {
    enum Boost : int {
        Health, // more health
        SpeedDown,
        SpeedUp,
        GhostTap,  // wrong presses cost nothing
        LuckyStar, // the song begins with a lucky star
        Speed      // speedMultiplier counts
    };

    inline static std::array<bool, 6> isInUse = PerRun(isInUse);      // by Boost
    inline static float speedMultiplier = PerRun(speedMultiplier, 1); // factor on the notes' speed, and on the points for them

    static float GetHealthBoostRate() { return isInUse[Health] ? GameConfig::BOOST_HEALTH_RATE : 1; }
    static float GetSpeedMultiplier() { return isInUse[Speed] ? speedMultiplier : 1; }
    static void ResetBoosts() {
        isInUse = {};
        speedMultiplier = 1;
    }
};
