#pragma once
#include "core/config/GameConfig.h"
#include "engine/PerRun.h"
#include <array>

// What the player has taken along into a play to make it easier. It is used up with that play.
struct ActiveBoostState {
    enum Boost : int { Health, SpeedDown, SpeedUp, GhostTap, LuckyStar, Speed };

    inline static std::array<bool, 6> isInUse = PerRun(isInUse);      // by kind
    inline static float speedMultiplier = PerRun(speedMultiplier, 1); // of the notes, and of what each is worth

    static float GetHealthBoostRate() { return isInUse[Health] ? GameConfig::BOOST_HEALTH_RATE : 1; }
    static float GetSpeedMultiplier() { return isInUse[Speed] ? speedMultiplier : 1; }
    static void ResetBoosts() {
        isInUse = {};
        speedMultiplier = 1;
    }
};
