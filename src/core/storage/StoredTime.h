#pragma once
#include "engine/data/DateTime.h"

// Times as text in the player's data, the same on every device whatever its language. All functions read texts with and without
// seconds.
namespace StoredTime {
inline std::string Text(DateTime time) { return time.Format("MM/dd/yyyy HH:mm"); } // a StoredValue<DateTime> adds seconds

// None if the text holds no time, or a time in the future, as after the clock was set back.
inline std::optional<double> HoursSince(const std::string& text, DateTime now) {
    auto time = DateTime::Parse(text);
    return time && *time <= now ? std::optional(now.SecondsSince(*time) / 3600) : std::nullopt;
}
inline bool IsOlder(const std::string& text, DateTime now, double hours) { // true also if HoursSince gives none
    auto age = HoursSince(text, now);
    return !age || *age > hours;
}

// Whether a new day has begun since the time in the text. An empty text gives true. A text that can't be read gives false, so
// that daily rewards aren't given twice.
inline bool IsNewDay(const std::string& text, DateTime now) {
    auto time = DateTime::Parse(text);
    return text.empty() || (time && time->Date() < now.Date());
}
} // namespace StoredTime
