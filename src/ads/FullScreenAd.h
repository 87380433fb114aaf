#pragma once
#include "engine/Routine.h"

// An ad that fills the screen. The job is done when the ad has closed. The ad goes on even if nobody waits for it any more.
struct FullScreenAd : Job {
    enum Outcome : int { EARNED, SKIPPED, FAILED } outcome = SKIPPED; // whether the player has earned the ad's reward
    bool isOver = false;
    bool IsDone() const override { return isOver; }
};
