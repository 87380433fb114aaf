#pragma once
#include "engine/data/DateTime.h"

// What counts as now wherever a day begins or a time runs out: the player's local time. In debug mode it can be moved, so that
// tomorrow's rewards can be tried today.
namespace GameClock {
DateTime GetNow();
void SetDebugNow(DateTime now); // the moved time also holds in later runs
void ClearDebugOffset();

// Whether the present time lies between two dates. An empty date sets no limit; an unreadable one gives false.
bool IsWithin(const std::string& start, const std::string& end);
} // namespace GameClock
