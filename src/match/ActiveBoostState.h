#pragma once
#include "core/config/GameConfig.h"
#include "engine/PerRun.h"
#include <array>

// Boosts that the player has taken along into a play. They are used up by that play.
struct ActiveBoostState {
    enum Boost : int { Health, SpeedDown, SpeedUp, GhostTap, LuckyStar, Speed };

    inline static std::array<bool, 6> isInUse = PerRun(isInUse);      // by Boost
    inline static float speedMultiplier = PerRun(speedMultiplier, 1); // factor of the notes' speed, and of their points

    static float GetHealthBoostRate() { return isInUse[Health] ? GameConfig::BOOST_HEALTH_RATE : 1; }
    static float GetSpeedMultiplier() { return isInUse[Speed] ? speedMultiplier : 1; }
    static void ResetBoosts() {
        isInUse = {};
        speedMultiplier = 1;
    }
};
