#pragma once
#include "engine/data/DateTime.h"

// What counts as now wherever a day begins or a time runs out: the player's local time. In debug mode it can be moved, so that
// tomorrow's rewards can be tried today.
namespace GameClock {
DateTime GetNow();
void SetDebugNow(DateTime now); // stays from run to run
void ClearDebugOffset();

// Whether something is on that has a beginning and an end, each of which may be empty. One that can't be read keeps it closed.
bool IsWithin(const std::string& start, const std::string& end);
} // namespace GameClock
