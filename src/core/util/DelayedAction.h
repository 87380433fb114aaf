#pragma once
#include "engine/Callback.h"
#include "engine/Routine.h"

// For routines that only wait: Run(DelayedAction::WaitThenInvoke(2, ...)).
struct DelayedAction {
    static Routine WaitThenInvoke(float seconds, Callback action) { // of game time; the action may be none
        co_yield Seconds(seconds);
        if (action) action();
    }
};
