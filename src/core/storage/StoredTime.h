#pragma once
#include "engine/data/DateTime.h"

// Times in the player's data. They have one form on every device, whatever its language.
namespace StoredTime {
inline std::string Text(DateTime time) { return time.Format("MM/dd/yyyy HH:mm"); }

// None when the text holds no time, or one that is still to come, as after the clock was set back.
inline std::optional<double> HoursSince(const std::string& text, DateTime now) {
    auto time = DateTime::Parse(text);
    return time && *time <= now ? std::optional(now.SecondsSince(*time) / 3600) : std::nullopt;
}
inline bool IsOlder(const std::string& text, DateTime now, double hours) { // also when it isn't known
    auto age = HoursSince(text, now);
    return !age || *age > hours;
}
// Whether a day has begun since then. A text that can't be read counts as today's, so that nothing is given twice.
inline bool IsNewDay(const std::string& text, DateTime now) {
    auto time = DateTime::Parse(text);
    return text.empty() || (time && time->Date() < now.Date());
}
} // namespace StoredTime
