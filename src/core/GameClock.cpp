/*
 * Adds the debug offset to the device's time in debug mode, and tests dates against that sum.
 */
#include "core/GameClock.h"
#include "core/storage/PlayerDataKeys.h"

DateTime GameClock::GetNow() {
    DateTime now = DateTime::Now();
    return PlayerDataKeys::isDebugMode ? DateTime{now.ticks + PlayerDataKeys::GetDebugOffsetTime()} : now;
}

// Stores a distance, not a moment, so the moved clock keeps running.
void GameClock::SetDebugNow(DateTime now) { PlayerDataKeys::SetDebugOffsetTime(now.ticks - DateTime::Now().ticks); }
void GameClock::ClearDebugOffset() { PlayerDataKeys::SetDebugOffsetTime(0); }

bool GameClock::IsWithin(const std::string& start, const std::string& end) {
    DateTime now = GetNow();
    auto from = DateTime::Parse(start), until = DateTime::Parse(end);
    // The start belongs to the span, the end doesn't.
    return (start.empty() || (from && *from <= now)) && (end.empty() || (until && *until > now));
}
