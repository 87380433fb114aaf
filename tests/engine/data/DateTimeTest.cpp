/*
 * Checks how DateTime reads, writes and shifts moments. Read turns a text into a moment and back
 * into a fixed form, so that tables of cases can compare plain strings. The clock and TZ are
 * shared by the whole process, so a test that depends on them sets them first.
 */
#include "engine/data/DateTime.h"
#include "engine/Time.h"
#include <cstdlib>
#include <gtest/gtest.h>

static constexpr char PLAIN[] = "yyyy-MM-dd HH:mm:ss";

static std::string Read(std::string_view text) {
    auto moment = DateTime::Parse(text);
    // The fraction is added in ticks, without leading zeros: .25 s is 2500000 of the 10000000
    // ticks in a second.
    return !moment ? "refused"
                   : moment->Format(PLAIN) +
                         (moment->ticks % DateTime::SECOND ? "." + std::to_string(moment->ticks % DateTime::SECOND) : "");
}

TEST(DateTime, ReadsTheFormsThatOthersWrite) {
    DateTime::SetClock(DateTime()); // lives by UTC

    struct {
        const char *text, *moment;
    } const cases[] = {
        {"2024-02-29", "2024-02-29 00:00:00"},
        {"2024-03-01T18:30", "2024-03-01 18:30:00"},
        {"2024-03-01 18:30:05", "2024-03-01 18:30:05"},
        {"2024-03-01T18:30:05.25", "2024-03-01 18:30:05.2500000"},
        {"2024-03-01T18:30:05.123456789Z", "2024-03-01 18:30:05.1234567"},
        {"2024-03-01T00:30:00+02:00", "2024-02-29 22:30:00"},
        {"2024-12-31 23:30:00.5-0130", "2025-01-01 01:00:00.5000000"},
        {"2024-03-01T18:30-05", "2024-03-01 23:30:00"},
        {"03/01/2024", "2024-03-01 00:00:00"},
        {"03/01/2024 18:30", "2024-03-01 18:30:00"},
        {"03/01/2024 18:30:59", "2024-03-01 18:30:59"},
        {"03/01/2024 12:05:00AM", "2024-03-01 00:05:00"},
        {"03/01/2024 12:05:00PM", "2024-03-01 12:05:00"},
        {"01/01/0001 00:00", "0001-01-01 00:00:00"},
    };

    // An offset is taken off to reach UTC, so 00:30+02:00 becomes 22:30 of the day before. Digits
    // beyond the seventh are cut, not rounded: .123456789 becomes .1234567.
    for (auto& [text, moment] : cases) EXPECT_EQ(Read(text), moment) << text;
    for (const char* text : {"",
                             "yesterday",
                             "2023-02-29",
                             "2024-04-31",
                             "2024-13-01",
                             "2024-00-10",
                             "0000-01-01",
                             "2024-1-1",
                             "24-01-01",
                             "2024-01-01T",
                             "2024-01-01 24:00",
                             "2024-01-01 10:60",
                             "2024-01-01 10:00:00.",
                             "2024-01-01 10:00:00.5x",
                             "2024-01-01 10:00Z1",
                             "2024-01-01 10:00+2",
                             "2024-01-01Z",
                             "2024-01-01 10:00 ",
                             "2024-01-01 -1:00",
                             "13/01/2024",
                             "02/30/2024",
                             "03/01/24",
                             "03/01/2024T10:00",
                             "03/01/2024 10:00Z",
                             "03/01/2024 13:00:00PM",
                             "01.03.2024"})
        EXPECT_EQ(Read(text), "refused") << text;
    // Without a pattern, dates with slashes have the month first; here the pattern puts the day
    // first, and both sides mean 1 March.
    EXPECT_EQ(DateTime::Parse("01/03/2024 18:30:00", "dd/MM/yyyy HH:mm:ss"), DateTime::Parse("2024-03-01 18:30"));
}

TEST(DateTime, WritesFixedPatterns) {
    struct {
        DateTime::Parts parts;
        const char *pattern, *text;
    } const cases[] = {
        {{2024, 3, 1, 18, 5, 9}, "MM/dd/yyyy HH:mm", "03/01/2024 18:05"},
        {{2024, 3, 1, 18, 5, 9}, "MM/dd/yyyy hh:mm:sstt", "03/01/2024 06:05:09PM"},
        {{2024, 3, 1, 0, 5, 9}, "hh tt, d M y", "12 AM, d M y"},
        {{1, 1, 1}, PLAIN, "0001-01-01 00:00:00"},
        {{2024, 13, 1}, PLAIN, "2025-01-01 00:00:00"},
        {{2024, 3, 0, -1, 0, 61}, PLAIN, "2024-02-28 23:01:01"},
    };

    // Parts out of range carry over: day 0 of March is 29 February, hour -1 makes it the 28th at
    // 23:00, and 61 seconds give 23:01:01. A lone d, M or y in a pattern stays as it is.
    for (auto& [parts, pattern, text] : cases) EXPECT_EQ(DateTime::Of(parts).Format(pattern), text);
    // 29 February 2024 was a Thursday, so Monday counts as 1.
    EXPECT_EQ(DateTime::Of({2024, 2, 29}).DayOfWeek(), 4);
    EXPECT_EQ(DateTime().DayOfWeek(), 1);
}

TEST(DateTime, LocalTimeFollowsSummerTime) {
    DateTime::SetClock({});
    std::string before = std::getenv("TZ") ? std::getenv("TZ") : "";
    // The rule is spelled out, so no time zone files are needed: one hour ahead of UTC, two
    // between the last Sundays of March and October. In March the hour from 02:00 to 03:00 is
    // skipped, in October it comes twice.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    auto local = [](const char* utc) { return DateTime::Parse(utc, PLAIN)->ToLocal().Format(PLAIN); };
    EXPECT_EQ(local("2024-03-31 00:59:59"), "2024-03-31 01:59:59");
    EXPECT_EQ(local("2024-03-31 01:00:00"), "2024-03-31 03:00:00");
    EXPECT_EQ(local("2024-10-27 00:59:59"), "2024-10-27 02:59:59");
    EXPECT_EQ(local("2024-10-27 01:00:00"), "2024-10-27 02:00:00");
    EXPECT_EQ(Read("2024-07-01T12:00:00Z"), "2024-07-01 14:00:00");
    EXPECT_LT(std::abs(DateTime::Now().SecondsSince(DateTime::UtcNow().ToLocal())), 1);
    // The checks above are EXPECTs, which go on after a failure, so TZ is put back even then.
    before.empty() ? unsetenv("TZ") : setenv("TZ", before.c_str(), 1);
}

TEST(DateTime, AFixedClockMovesWithTheGame) {
    DateTime start = DateTime::Of({2024, 12, 31, 23, 59, 30});
    // Time has already run when the clock is set, so the 30 seconds below must count from SetClock
    // and not from zero.
    Time::real += 5;
    DateTime::SetClock(start);
    EXPECT_EQ(DateTime::Now(), start);
    Time::real += 30;
    EXPECT_EQ(DateTime::Now(), DateTime::Of({2025}));
    EXPECT_EQ(DateTime::UtcNow(), DateTime::Of({2025}));
    DateTime::SetClock({});
    EXPECT_GT(DateTime::UtcNow(), DateTime::Of({2025}));
}
