#pragma once
#include "engine/Callback.h"
#include "engine/Routine.h"

// For routines that only wait: StartRoutine(DelayedAction::WaitThenInvoke(2, ...)).
struct DelayedAction {
    static Routine WaitThenInvoke(float seconds, Callback action) { // game time; the action may be empty
        co_yield Seconds(seconds);
        if (action) action();
    }
};
