#pragma once
#include "engine/Routine.h"

// An ad that fills the screen. Routines can wait until the ad has closed: co_yield ad.
struct FullScreenAd : Job {
    enum Outcome : int {
        EARNED,
        SKIPPED,
        FAILED
    } outcome = SKIPPED; // EARNED: the player gets the reward; FAILED: no ad was seen
    bool isOver = false;
    bool IsDone() const override { return isOver; }
};
