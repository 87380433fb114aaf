#pragma once
#include "engine/Log.h"
#include "engine/Random.h"

// The percentage of a loading screen. Nobody measures it: it creeps up from frame to frame and waits at 99 for the end.
struct CreepingPercent {
    static constexpr std::array percentSteps{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 4, 5};
    static constexpr char percentSuffix = '%';

    int value = 0;

    void Step() {
        if (value <= 98) value = std::min(99, value + percentSteps[std::size_t(Random::Below(int(percentSteps.size())))]);
    }
    std::string Text() const { return Join(value, percentSuffix); }
};
