#pragma once
#include "engine/data/DateTime.h"

// The time that counts wherever a day begins or a time runs out: the player's local time. In debug mode this clock can be moved,
// so that tomorrow's rewards can be tried today.
namespace GameClock {
DateTime GetNow();
void SetDebugNow(DateTime now); // moves the clock, for later runs as well
void ClearDebugOffset();        // sets the clock right again

// Whether the present time lies between two dates. An empty date sets no limit. An unreadable date gives false.
bool IsWithin(const std::string& start, const std::string& end);
} // namespace GameClock
