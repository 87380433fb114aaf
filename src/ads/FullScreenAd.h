#pragma once
#include "engine/Routine.h"

// An ad that fills the screen, from its start until it has gone. It goes on also when nobody waits for it any more.
struct FullScreenAd : Job {
    enum Outcome : int { EARNED, SKIPPED, FAILED } outcome = SKIPPED; // what becomes of its reward
    bool isOver = false;
    bool IsDone() const override { return isOver; }
};
