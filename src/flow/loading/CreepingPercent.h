#pragma once
#include "engine/Log.h"
#include "engine/Random.h"

// The percentage of a loading screen. It grows a little from frame to frame, unless the real progress is known. It never goes
// back, and waits at 99 for the end.
struct CreepingPercent {
    static constexpr std::array percentSteps{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 4, 5};
    static constexpr char percentSuffix = '%';

    int value = 0;
    bool isMeasured = false; // the real progress is known

    void Step() {
        if (!isMeasured) Raise(value + percentSteps[Random::Below(int(percentSteps.size()))]);
    }
    void Reach(float part) {   // part: the real progress, 0 to 1
        isMeasured = part < 1; // what follows the measured part is unknown again
        Raise(int(part * 100));
    }
    std::string Text() const { return Join(value, percentSuffix); }

private:
    void Raise(int to) { value = std::max(value, std::min(99, to)); }
};
