#pragma once
#include <cmath>
#include <cstdint>
#include <optional>
#include <string>

// A moment of the calendar, in steps of 100 ns since 1 January of the year 1.
struct DateTime {
    static constexpr std::int64_t SECOND = 10'000'000, DAY = 86'400 * SECOND;

    std::int64_t ticks = 0;

    struct Parts {
        int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    };
    static DateTime Of(const Parts& parts); // parts may exceed their range: month 13 is the next January
    static DateTime Now();                  // the player's local time
    static DateTime UtcNow();
    // Sets a clock that moves with the game, so that simulated runs are always the same; local time is UTC then. None: the
    // system's clock.
    static void SetClock(std::optional<DateTime> utc);

    Parts Split() const;
    int DayOfWeek() const; // 0 = Sunday
    DateTime Date() const { return {ticks - ticks % DAY}; }
    DateTime Plus(double seconds) const { return {ticks + std::llround(seconds * SECOND)}; }
    double SecondsSince(DateTime earlier) const { return double(ticks - earlier.ticks) / SECOND; }
    DateTime ToLocal() const; // from UTC to the player's local time

    // A pattern consists of yyyy MM dd HH hh mm ss tt (AM or PM); all other characters stand for themselves.
    std::string Format(std::string_view pattern) const;
    static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern); // none: another form than the pattern

    // Reads dates in ISO form or as MM/dd/yyyy, with or without a time. A time with a zone becomes the player's local time.
    static std::optional<DateTime> Parse(std::string_view text);

    auto operator<=>(const DateTime&) const = default;
};
