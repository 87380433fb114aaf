#pragma once
#include <cmath>
#include <cstdint>
#include <optional>
#include <string>

// A moment of the calendar, in steps of 100 ns since the first of January of the year 1.
struct DateTime {
    static constexpr std::int64_t SECOND = 10'000'000, DAY = 86'400 * SECOND;

    std::int64_t ticks = 0;

    struct Parts {
        int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    };
    static DateTime Of(const Parts& parts); // what lies outside its range counts on: month 13 is the next January
    static DateTime Now();                  // of the place where the player is
    static DateTime UtcNow();
    // For runs that must be the same each time, as simulated ones are: a fixed start that moves with the game. Local time is UTC
    // then.
    static void SetClock(std::optional<DateTime> utc);

    Parts Split() const;
    int DayOfWeek() const; // 0 = Sunday
    DateTime Date() const { return {ticks - ticks % DAY}; }
    DateTime Plus(double seconds) const { return {ticks + std::llround(seconds * SECOND)}; }
    double SecondsSince(DateTime earlier) const { return double(ticks - earlier.ticks) / SECOND; }
    DateTime ToLocal() const; // from UTC to what the clocks show where the player is

    // A pattern is made of yyyy MM dd HH hh mm ss tt (AM or PM); everything else stands as it is.
    std::string Format(std::string_view pattern) const;
    static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern); // exactly in this form

    // Takes ISO, and MM/dd/yyyy with or without a time. A time that names its zone becomes that of the player's place.
    static std::optional<DateTime> Parse(std::string_view text);

    auto operator<=>(const DateTime&) const = default;
};
