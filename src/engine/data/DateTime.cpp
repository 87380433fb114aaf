/*
 * Converts between ticks, calendar parts and texts, and tells the time from the system's clock or
 * a fixed one. Of and Split do the calendar arithmetic, on which Format and Parse rest. Both of
 * these cut a pattern into pieces with FirstPiece, so they understand the same patterns. The Parse
 * without a pattern chooses among fixed ones by the look of the text.
 */
#include "engine/data/DateTime.h"
#include "engine/Time.h"
#include "engine/data/Number.h"
#include <algorithm>
#include <chrono>
#include <ctime>

using namespace std::chrono;
using Ticks = duration<std::int64_t, std::ratio<1, DateTime::SECOND>>;

// Ticks count from 1 January of the year 1, which lies 719162 days before 1970.
static constexpr std::int64_t UNIX_START = 719'162 * DateTime::DAY;

// ---- the clock
static std::optional<DateTime> fixedStart; // UTC when the game began; none: the system's clock is used

void DateTime::SetClock(std::optional<DateTime> utc) {
    fixedStart = utc;
    // UtcNow adds Time::real, so what has passed already is taken off: the clock shows `utc` now
    // and goes on from there.
    if (utc) fixedStart = utc->Plus(-Time::real);
}

DateTime DateTime::UtcNow() {
    if (fixedStart) return fixedStart->Plus(Time::real);
    return {UNIX_START + duration_cast<Ticks>(system_clock::now().time_since_epoch()).count()};
}

DateTime DateTime::Now() { return UtcNow().ToLocal(); }

DateTime DateTime::ToLocal() const {
    // With a fixed clock local time equals UTC, so results don't depend on the machine's zone.
    if (fixedStart) return *this;
    std::time_t seconds = (ticks - UNIX_START) / SECOND;
    std::tm local{};
    tzset(); // reads the zone again: the player may have travelled
    localtime_r(&seconds, &local);
    return {ticks + local.tm_gmtoff * SECOND};
}

// ---- the calendar
DateTime DateTime::Of(const Parts& p) {
    // Month arithmetic starts from the first of a month, which exists in each one; month 13
    // becomes January of the next year.
    sys_days month = year_month_day(year(p.year) / January / 1) + months(p.month - 1);
    std::int64_t seconds = p.hour * 3600ll + p.minute * 60ll + p.second;
    // The day is simply added, so 30 February 2023 gives 2 March. Parse relies on this to find
    // days that don't exist.
    return {UNIX_START + (month.time_since_epoch().count() + p.day - 1ll) * DAY + seconds * SECOND};
}

static sys_time<Ticks> Moment(DateTime d) { return sys_time<Ticks>(Ticks(d.ticks - UNIX_START)); }

DateTime::Parts DateTime::Split() const {
    auto moment = Moment(*this);
    // floor rounds down even before 1970, where cutting off would give the following day.
    auto midnight = floor<days>(moment);
    year_month_day day = midnight;
    hh_mm_ss time(moment - midnight);
    return {int(day.year()),           int(unsigned(day.month())),  int(unsigned(day.day())),
            int(time.hours().count()), int(time.minutes().count()), int(time.seconds().count())};
}

// 0 is Sunday, 6 is Saturday.
int DateTime::DayOfWeek() const { return int(weekday(floor<days>(Moment(*this))).c_encoding()); }

// ---- texts
namespace {
struct Piece {
    std::string_view name;
    int DateTime::Parts::*part = nullptr; // null: a character that stands for itself
    unsigned lowest = 0, highest = 0;
};
} // namespace

static Piece FirstPiece(std::string_view pattern) {
    using P = DateTime::Parts;
    // A name's length is also the number of characters that Parse takes for it. The range of "tt"
    // isn't used, as both callers handle it themselves.
    static constexpr Piece PIECES[] = {{"yyyy", &P::year, 1, 9999}, {"MM", &P::month, 1, 12}, {"dd", &P::day, 1, 31},
                                       {"HH", &P::hour, 0, 23},     {"hh", &P::hour, 1, 12},  {"mm", &P::minute, 0, 59},
                                       {"ss", &P::second, 0, 59},   {"tt", &P::hour, 0, 0}};
    auto found = std::ranges::find_if(PIECES, [pattern](auto& piece) { return pattern.starts_with(piece.name); });
    return found != std::end(PIECES) ? *found : Piece{pattern.substr(0, 1)};
}

std::string DateTime::Format(std::string_view pattern) const {
    Parts parts = Split();
    std::string text;
    while (!pattern.empty()) {
        Piece piece = FirstPiece(pattern);
        pattern.remove_prefix(piece.name.size());
        if (!piece.part)
            text += piece.name;
        else if (piece.name == "tt")
            text += parts.hour < 12 ? "AM" : "PM";
        else {
            // Hours on a 12-hour clock: 0 gives 12, 13 gives 1.
            std::string digits = std::to_string(piece.name == "hh" ? (parts.hour + 11) % 12 + 1 : parts.*piece.part);
            // Fills up with zeros to the piece's length, so minute 5 becomes "05"; the min keeps
            // the unsigned difference from wrapping around when there are more digits.
            text.append(piece.name.size() - std::min(piece.name.size(), digits.size()), '0') += digits;
        }
    }
    return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
    Parts parts;
    while (!pattern.empty()) {
        Piece piece = FirstPiece(pattern);
        pattern.remove_prefix(piece.name.size());
        if (text.size() < piece.name.size()) return {};
        std::string_view given = text.substr(0, piece.name.size());
        text.remove_prefix(given.size());
        if (!piece.part) {
            if (given != piece.name) return {};
        } else if (piece.name == "tt") {
            if (given != "AM" && given != "PM") return {};
            // Corrects the hour read before, so "tt" must follow "hh" in a pattern: 12 AM gives 0,
            // 12 PM gives 12, 7 PM gives 19.
            parts.hour = parts.hour % 12 + (given == "PM" ? 12 : 0);
        } else {
            auto number = ParseNumber<unsigned>(given);
            if (!number || *number < piece.lowest || *number > piece.highest) return {};
            parts.*piece.part = int(*number);
        }
    }
    DateTime moment = Of(parts);
    // Text left over is an error, which lets ParseAny try a short pattern before a longer one.
    if (!text.empty() || moment.Split().day != parts.day) return {}; // 30 February would become a day in March
    return moment;
}

static std::optional<DateTime> ParseAny(std::string_view text, std::initializer_list<std::string_view> patterns) {
    for (auto pattern : patterns)
        if (auto moment = DateTime::Parse(text, pattern)) return moment;
    return {};
}

// The time may be followed by a fraction of a second and a zone: 2024-03-01T18:30:00.25+01:00
static std::optional<DateTime> ParseIso(std::string_view text) {
    // Where nothing is found, min turns npos into the text's size, and the zone is empty.
    std::string_view zone = text.substr(std::min(text.find_first_of("Z+-", 11), text.size())); // 11: behind the date's dashes
    text.remove_suffix(zone.size());
    std::string_view fraction = text.substr(std::min(text.find('.'), text.size()));
    text.remove_suffix(fraction.size());
    auto moment = ParseAny(text, {"yyyy-MM-ddTHH:mm:ss", "yyyy-MM-dd HH:mm:ss"});
    // A fraction makes sense only behind seconds, so these shorter patterns are tried without one.
    if (!moment && fraction.empty()) moment = ParseAny(text, {"yyyy-MM-dd", "yyyy-MM-ddTHH:mm", "yyyy-MM-dd HH:mm"});
    if (!moment) return {};
    if (!fraction.empty()) {
        std::string digits(fraction.substr(1));
        if (!ParseNumber<std::uint64_t>(digits)) return {};
        // Seven digits are one tick each at the last place: "25" becomes 2500000, and digits
        // beyond the seventh are dropped.
        digits.resize(7, '0');
        moment->ticks += *ParseNumber<int>(digits);
    }
    // Without a zone the time is kept as written, and not converted.
    if (zone.empty()) return moment;
    if (zone == "Z") zone = "+00";
    // A lone "Z" was replaced above, so a Z here has other characters behind it and is refused.
    auto ahead = zone[0] == 'Z' ? std::nullopt : ParseAny(zone.substr(1), {"HH:mm", "HHmm", "HH"});
    if (!ahead) return {};
    // A zone ahead of UTC is subtracted: 18:30+01:00 is 17:30 UTC, then made local. Using
    // ahead->ticks as a length requires that parts missing from a pattern stand for the first day
    // of year 1.
    return DateTime{zone[0] == '+' ? moment->ticks - ahead->ticks : moment->ticks + ahead->ticks}.ToLocal();
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    if (text.find('/') == text.npos) return ParseIso(text);
    return ParseAny(text, {"MM/dd/yyyy", "MM/dd/yyyy HH:mm", "MM/dd/yyyy HH:mm:ss", "MM/dd/yyyy hh:mm:sstt"});
}
