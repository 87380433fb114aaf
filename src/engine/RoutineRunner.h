#pragma once
#include "engine/Component.h"

// Resumes the started routines as soon as their waits are over.
class RoutineRunner {
public:
    static RoutineHandle Start(Component* host, Routine routine);
    static void StopAll(const Component* host);
    static void Step(Wait::Kind moment); // FIXED_STEP, END_OF_FRAME, or FRAME for all other waits
    static void Stop(RoutineHandle handle);
    static bool IsRunning(RoutineHandle handle);
};
