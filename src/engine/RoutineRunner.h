#pragma once
#include "engine/Component.h"

// Resumes the started routines as soon as their waits are over.
class RoutineRunner {
public:
    static RoutineHandle Start(Component* host, Routine routine);
    static void StopAll(const Component* host); // stops the routines that this component has started
    static void Step(Wait::Kind moment);        // moment: FIXED_STEP, END_OF_FRAME, or FRAME, which serves all other waits
};
