/*
 * Reads one line of a script into a ScriptLine. Words cuts the line into words, ReadTime takes the
 * time if there is one, and Read then takes the action and what that action needs, in a fixed
 * order. An error doesn't stop the reading: the first one is kept, and the readers go on with a
 * stand-by value, so the caller must look at `error` before using the line. `error` has to be
 * empty at the start, since a text already in it would hide a new one.
 */
#include "engine/debug/ScriptLine.h"
#include "engine/Log.h"
#include "engine/data/Number.h"
#include <algorithm>
#include <array>
#include <vector>

namespace {
// The index of a word is the value of its Action, so both must keep the same order. The empty one
// stands for NOTHING.
constexpr std::array<std::string_view, 10> ACTIONS{"", "tap", "drag", "down", "move", "up", "back", "wait", "shot", "row"};
constexpr double MOST = 1e6; // seconds; no time in a script is longer

// Splits a line into words and reads them one by one. Keeps the first error.
class Words {
public:
    Words(std::string_view line, std::string& error) : error(error) {
        // `tap "Free play" # now` gives two words, tap and "Free play with its opening quote. A #
        // within a word, as in a#b, is part of it.
        for (std::size_t i = 0;;) {
            i = line.find_first_not_of(" \t\r", i);
            if (i == line.npos || line[i] == '#') return;
            bool isQuoted = line[i] == '"';
            // Without a closing quote, find gives npos and the text runs to the end of the line.
            std::size_t end = std::min(line.size(), isQuoted ? line.find('"', i + 1) : line.find_first_of(" \t\r", i));
            words.emplace_back(line.substr(i, end - i)); // a quoted text keeps its opening quote
            // Steps over the closing quote, but not past the end.
            i = std::min(line.size(), end + isQuoted);
        }
    }

    bool IsOver() const { return next == words.size(); }

    std::string_view Next() const { return IsOver() ? std::string_view() : words[next]; }

    // At the end this gives an empty text and stays there, so callers may go on taking.
    std::string_view Take() { return IsOver() ? std::string_view() : words[next++]; }

    bool Take(std::string_view word) { // false: the next word is another one, and stays
        bool isNext = Next() == word;
        if (isNext) next++;
        return isNext;
    }

    void Expected(const std::string& what) {
        // Names the next word as the one found, so a reader must not have taken the wrong word
        // yet.
        if (error.empty()) error = Join("expected ", what, ", found ", IsOver() ? "the end of the line" : Next());
    }

    // Takes the next word if it is a number with this ending, as 135px with "px", and otherwise
    // leaves it for another try.
    template <class N> std::optional<N> TakeNumber(std::string_view ending = {}) {
        std::string_view word = Next();
        if (!word.ends_with(ending)) return std::nullopt;
        std::optional<N> number = ParseNumber<N>(word.substr(0, word.size() - ending.size()));
        if (number) next++;
        return number;
    }

    template <class N> N Number(const std::string& what, N least, N most) {
        std::size_t before = next;
        std::optional<N> number = TakeNumber<N>();
        if (number && *number >= least && *number <= most) return *number;
        // Puts a number that is out of range back, so that the error shows it: "down 12" gives
        // "found 12".
        next = before;
        Expected(what);
        return least;
    }

    Vec Pair(float x, std::string_view ending) {
        // Both numbers need the same ending, so "120px 300" is an error.
        std::optional<float> y = TakeNumber<float>(ending);
        if (!y) Expected(Join("the second number of the place, as in 120", ending, " 300", ending));
        return {x, y.value_or(0)};
    }

    ScriptPlace Place() {
        // Numbers are tried first, so an object whose name is a number can't be reached by it.
        if (auto x = TakeNumber<float>()) return {ScriptPlace::CANVAS, Pair(*x, ""), ""};
        if (auto x = TakeNumber<float>("px")) return {ScriptPlace::PIXEL, Pair(*x, "px"), ""};
        if (IsOver()) Expected("a place: two numbers, an object or a \"text\"");
        std::string name(Take());
        // The opening quote that Words kept tells a text from an object's name.
        if (name.starts_with('"')) return {ScriptPlace::TEXT, {}, name.substr(1)};
        return {ScriptPlace::OBJECT, {}, name};
    }

private:
    std::vector<std::string> words;
    std::size_t next = 0;
    std::string& error;
};
} // namespace

// If the line starts with none of the three forms, clock and time keep the values a new ScriptLine
// has, and the word is left to be read as the action.
static void ReadTime(ScriptLine& line, Words& words) {
    if (words.Take("song")) {
        line.clock = ScriptLine::SONG;
        line.time = words.Number<double>("seconds of the song", -MOST, MOST);
    } else if (words.Next().starts_with('+')) {
        std::optional<double> seconds = ParseNumber<double>(words.Next().substr(1));
        if (!seconds || *seconds < 0) words.Expected("seconds after the line before, as in +0.5");
        // Taken even if it was wrong, so that the action behind it can still be read.
        words.Take();
        line.time = seconds.value_or(0);
    } else if (std::optional<double> seconds = words.TakeNumber<double>()) {
        line.clock = ScriptLine::RUN;
        line.time = *seconds;
    }
}

ScriptLine ScriptLine::Read(std::string_view text, std::string& error) {
    constexpr double TAP_LENGTH = 0.08, DRAG_LENGTH = 0.3; // seconds
    ScriptLine line;
    Words words(text, error);
    if (words.IsOver()) return line;
    ReadTime(line, words);
    // Starts behind the empty entry, which would match the empty word at the end of a line. A line
    // with only a time would then pass as NOTHING.
    auto action = std::find(ACTIONS.begin() + 1, ACTIONS.end(), words.Next());
    if (action == ACTIONS.end()) return words.Expected("tap, drag, down, move, up, back, wait, shot or row"), line;
    words.Take();
    line.action = Action(action - ACTIONS.begin());

    if (line.action == DOWN || line.action == MOVE || line.action == UP)
        line.finger = words.Number("the finger's number, from 0 to 9", 0, 9);
    // From TAP to MOVE each action needs a place. UP has none, since the script knows where the
    // finger is.
    if (line.action >= TAP && line.action <= MOVE) line.place = words.Place();
    if (line.action == WAIT) {
        line.place = words.Place();
        if (!line.place.IsThing()) words.Expected("an object or a \"text\"");
    }
    if (line.action == DRAG) {
        line.isToDistance = words.Take("by");
        if (!line.isToDistance && !words.Take("to")) words.Expected("\"to\" and a place, or \"by\" and a distance");
        line.to = words.Place();
        // A distance must be in canvas units, since Script::Begin scales it by the pixels per
        // unit.
        if (line.isToDistance && line.to.kind != ScriptPlace::CANVAS)
            words.Expected("a distance in canvas units, as in by 0 300");
    }
    if (line.action == TAP || line.action == DRAG) {
        line.length = line.action == TAP ? TAP_LENGTH : DRAG_LENGTH;
        if (words.Take("for")) line.length = words.Number("seconds", 0., MOST);
    }
    if (line.action == SHOT || line.action == ROW) {
        if (words.IsOver()) words.Expected("the picture's file");
        line.file = words.Take();
        // A file name with spaces can be quoted; the quote is no part of it.
        if (line.file.starts_with('"')) line.file.erase(0, 1);
    }
    if (line.action == ROW) line.count = words.Number("how many pictures, up to 50", 1, 50);
    // Words left over are an error, so a mistyped option such as "fro 2" doesn't go unnoticed.
    if (!words.IsOver()) words.Expected("no more");
    return line;
}
