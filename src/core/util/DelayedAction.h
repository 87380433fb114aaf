#pragma once
#include "engine/Callback.h"
#include "engine/Routine.h"

// Calls something later: StartRoutine(DelayedAction::WaitThenInvoke(2, ...)).
struct DelayedAction {
    static Routine WaitThenInvoke(float seconds, Callback action) { // in game time, which stands still in a pause
        co_yield Seconds(seconds);
        if (action) action();
    }
};
