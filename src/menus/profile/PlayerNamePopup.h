#pragma once
#include "engine/Routine.h"

// Asks the player for the name that others see.
namespace PlayerNamePopup {
// Where he has none as yet; ends once the question is gone. True: he has one.
RoutineOf<bool> AskName();
} // namespace PlayerNamePopup
