#pragma once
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
    static DateTime Now();    // of the place where the player is
    static DateTime UtcNow();
    static void SetClock(std::optional<DateTime> utc); // a fixed start for runs that must be the same each time; it moves with the game

    Parts Split() const;
    int DayOfWeek() const; // 0 = Sunday
    DateTime Date() const { return {ticks - ticks % DAY}; }
    DateTime Plus(double seconds) const { return {ticks + std::int64_t(seconds * SECOND)}; }
    double SecondsSince(DateTime earlier) const { return double(ticks - earlier.ticks) / SECOND; }

    std::string Format(const char* pattern) const; // yyyy MM dd HH hh mm ss tt; everything else stands as it is
    static std::optional<DateTime> Parse(const std::string& text); // ISO, or MM/dd/yyyy with or without a time

    auto operator<=>(const DateTime&) const = default;
};
