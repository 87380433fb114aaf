/*
 * Reads a stage's script as plain text and turns the calls it finds into events with a step or a
 * beat. Some step conditions are first rewritten to beats, then blanks are evened out so that
 * fixed search words match. After that, one pass handles step blocks, one onSongStart() and one
 * beat blocks, all adding to the same list in that order. In a block, the condition line yields a
 * list of moments, and a call below it is copied once per moment.
 */
#include "stage/events/LuaScriptEventConverter.h"
#include "engine/Log.h"
#include "engine/data/Number.h"
#include "engine/data/Trim.h"
#include <algorithm>
#include <numeric>

using Events = std::vector<NoteEventData>;

// Both are found only with a single space after "if", which CollapseSpaces() provides. "elseif
// curBeat" contains the same words and so starts a block too.
static constexpr std::string_view STEP = "if curStep", BEAT = "if curBeat";
static constexpr int LAST_MOMENT = 30'000;                    // a step or beat that no song reaches
static constexpr std::size_t MAX_BYTES_OF_EVENTS = 5'000'000; // a rough limit

static bool Has(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

// The text behind the first `sign`; empty if there is none.
static std::string_view After(std::string_view text, std::string_view sign) {
    std::size_t at = text.find(sign);
    return at == text.npos ? std::string_view() : text.substr(at + sign.size());
}

// Without the sign the whole text comes back, while After() gives an empty one.
static std::string_view Before(std::string_view text, std::string_view sign) { return text.substr(0, text.find(sign)); }

// Visits at least once: an empty text is one empty part, and "a,b," has three parts, the last of
// them empty.
template <class Visit> static void EachPart(std::string_view text, std::string_view separator, Visit visit) {
    while (true) {
        std::size_t end = text.find(separator);
        visit(text.substr(0, end));
        if (end == text.npos) return;
        text.remove_prefix(end + separator.size());
    }
}

// ---- the text as a whole
// Conditions on one step, or on every so many steps, become conditions on beats.
static std::string RewriteStepConditions(std::string_view script) {
    constexpr std::string_view STEP_VALUE = "curStep", BLANKS = " \t\r\n\v\f";
    // For a text of nothing but blanks, find_first_not_of() gives npos, on which substr() would
    // throw; min() makes that an empty text.
    auto skip = [&](std::string_view text) { return text.substr(std::min(text.size(), text.find_first_not_of(BLANKS))); };
    std::string text;
    while (true) {
        std::size_t at = script.find(STEP_VALUE);
        text += script.substr(0, at);
        if (at == script.npos) return text;
        script.remove_prefix(at + STEP_VALUE.size());

        // Only "==" and "%" with a whole number behind them are rewritten, at four steps to a
        // beat. "curStep == 64" becomes "curBeat == 16", and so does "curStep == 66", as the
        // division drops the remainder. "curStep >= 64" stays as it is, for the step pass.
        std::string_view rest = skip(script), sign = rest.starts_with("==") ? "==" : rest.starts_with('%') ? "%" : "";
        rest = skip(rest.substr(sign.size()));
        std::string_view digits = rest.substr(0, rest.find_first_not_of("0123456789"));
        auto step = ParseNumber<int>(digits);
        if (sign.empty() || !step) {
            text += STEP_VALUE;
            continue;
        }
        text += Join("curBeat ", sign, " ", *step / 4);
        script = rest.substr(digits.size());
    }
}

// Line breaks stay, since ConvertBlocks() splits at them; a run of tabs and spaces becomes one
// space.
static std::string CollapseSpaces(std::string_view text) {
    std::string collapsed;
    for (char c : Trimmed(text)) {
        bool isSpace = c == ' ' || c == '\t' || c == '\v' || c == '\f';
        if (!isSpace)
            collapsed += c;
        else if (!collapsed.ends_with(' '))
            collapsed += ' ';
    }
    return collapsed;
}

// ---- conditions
static std::string ConditionIn(std::string_view line) {
    std::string condition(Before(After(line, "if"), "then"));
    // Leaves "curBeat==4orcurBeat==8", which the readers below split at the bare "or" or "and".
    std::erase(condition, ' ');
    return condition;
}

// "if curBeat == 4 or curBeat == 8 then"
static std::vector<int> ReadMoments(std::string_view line) {
    std::vector<int> moments;
    EachPart(ConditionIn(line), "or", [&](std::string_view part) {
        if (auto moment = ParseNumber<int>(After(part, "==")); moment && *moment >= 0) moments.push_back(*moment);
    });
    // unique() finds only neighbouring repeats, hence the sorting: 8, 4, 8 becomes 4, 8, and a
    // call comes once at each moment.
    std::ranges::sort(moments);
    moments.erase(std::ranges::unique(moments).begin(), moments.end());
    return moments;
}

// "if curBeat >= 8 and curBeat < 12 then"
static std::vector<int> ReadRange(std::string_view line) {
    std::string_view above = Has(line, ">=") ? ">=" : ">", below = Has(line, "<=") ? "<=" : "<";
    std::optional<int> first = 0, last = 0;
    EachPart(ConditionIn(line), "and", [&](std::string_view part) {
        if (Has(part, above)) first = ParseNumber<int>(After(part, above));
        if (Has(part, below)) last = ParseNumber<int>(After(part, below));
    });
    if (!first || !last) return {};
    // The example gives 8 to 11, since "<" takes one off the 12. Clamping before that step of one
    // keeps the sum from overflowing and the list to at most 30,001 moments. Reversed bounds, such
    // as > 9 and < 5, give an empty list.
    int from = std::max(0, std::clamp(*first, -1, LAST_MOMENT) + (above == ">"));
    int to = std::clamp(*last, -1, LAST_MOMENT) - (below == "<");
    std::vector<int> moments(std::size_t(std::max(0, to - from + 1)));
    std::iota(moments.begin(), moments.end(), from);
    return moments;
}

// Other conditions, such as "if curBeat % 4 == 0 then", hold at no moment.
static std::vector<int> ReadCondition(std::string_view line) {
    if (Has(line, "==") && !Has(line, "%")) return ReadMoments(line);
    return Has(line, "and") && Has(line, ">") && Has(line, "<") ? ReadRange(line) : std::vector<int>();
}

// ---- calls
static std::vector<std::string> ParseCallArguments(std::string_view line) {
    std::vector<std::string> arguments;
    std::size_t open = line.find('('), close = line.find(')');
    // A missing "(" is npos, the largest number, so the first test catches it. Blanks behind
    // commas stay: ('Hey', 'bf') gives "Hey" and " bf". Empty brackets give one empty argument, so
    // such a call still becomes an event.
    if (open > close || close == line.npos) return arguments;
    std::string list(line.substr(open + 1, close - open - 1));
    std::erase_if(list, [](char c) { return c == '"' || c == '\''; });
    EachPart(list, ",", [&](std::string_view argument) { arguments.emplace_back(argument); });
    return arguments;
}

// One call can become several events: those that the battle knows, and always one with the name of the call itself.
static void ConvertLine(Events& events, std::string_view line, const std::vector<int>& moments, int NoteEventData::*moment) {
    line = Trimmed(line);
    std::vector<std::string> arguments = ParseCallArguments(line);
    if (arguments.empty()) return;
    std::size_t given = arguments.size();
    // Padding lets a0 to a3 be read in calls with fewer arguments, while `given` keeps the real
    // number for calls(). The references below must be taken after the resize, which may move the
    // strings.
    arguments.resize(std::max<std::size_t>(given, 4));
    const std::string &a0 = arguments[0], &a1 = arguments[1], &a2 = arguments[2], &a3 = arguments[3];

    auto calls = [&](std::string_view function, std::size_t needed) { return given >= needed && Has(line, function); };
    auto add = [&](std::string_view name, std::string_view tag, std::string_view first, std::string_view second,
                   std::string_view third = "") {
        NoteEventData event{-1, std::string(tag), std::string(name), std::string(first), std::string(second), std::string(third)};
        event.mustHitSection = true;
        // Each moment gets its own copy, in which only the field behind `moment` is set; the other
        // two times stay at -1.
        for (int at : moments) events.emplace_back(event).*moment = at;
    };
    // Makes " Hey" into "Hey". Without a blank, npos + 1 wraps to 0 and the whole text stays.
    auto afterBlank = [](std::string_view text) { return text.substr(text.find(' ') + 1); };

    if (calls("setTextString", 2)) add("Lyric", Join("makeLuaText-", a0, "-", a1), a0, a1);
    if (calls("makeLuaText", 2)) add("Lyric", Join("makeLuaText-", a1), a0 == "set" || a0 == "sung" ? a0 : "", a1, a2);
    if (calls("cameraShake", 3)) add("Screen Shake", Join("Screen Shake-", a1, "-", a2), a1, a2);
    if (calls("doTweenZoom", 4) && Trimmed(a1) == "camGame") add("Set Cam Zoom", Join("doTweenZoom-", a1, "-", a2), a2, a3);
    // The function is looked for anywhere in the line, so "doTween" matches doTweenZoom too. A
    // zoom of camGame with four arguments thus gives three events: "Set Cam Zoom", and two named
    // doTweenZoom with different data.
    if (calls("doTween", 4)) add(Before(line, "("), line, a1, a2, a3);
    if (calls("triggerEvent", 3)) {
        if (a0 == "Lyric" || a0 == "lyric") add("Lyric", Join("makeLuaText-", a1, "-", a2), a1, a2, a3);
        if (a0 == "Change Character" || a0 == "Play Animation")
            add(a0, Join(a0, "-", a1, "-", a2), afterBlank(a1), afterBlank(a2));
    }
    if (calls("triggerEvent", 1)) add(a0, line, a1, a2, a3);
    add(Before(line, "("), line, a0, a1, a2);
}

// ---- blocks, each from its condition to the next one of the same kind
static void ConvertBlocks(Events& events, std::string_view text, std::string_view key, int NoteEventData::*moment) {
    std::size_t room = MAX_BYTES_OF_EVENTS;
    while (!text.empty()) {
        // The text begins with the key, so the search starts behind it. From 0 it would find the
        // same key again, and the loop would not advance.
        std::string_view block = text.substr(0, text.find(key, key.size()));
        text.remove_prefix(block.size());
        std::vector<int> moments;
        EachPart(block, "\n", [&](std::string_view line) {
            if (Has(line, key)) {
                moments = ReadCondition(line);
                return;
            }
            // Estimates what the copies take: 100 characters at 1,000 moments use more than
            // 100,000 bytes of room. The first line that doesn't fit is left out and brings the
            // room to 0, so later calls in the block are left out as well.
            std::size_t size = (line.size() + sizeof(NoteEventData)) * moments.size();
            if (size <= room) ConvertLine(events, line, moments, moment);
            room -= std::min(room, size);
        });
        if (room == 0) return LogWarning("a stage's script asks for too many events; only the first ones come");
    }
}

// The calls of onSongStart() come at step 0.
static void ConvertSongStart(Events& events, std::string_view script) {
    // The cut at the line break drops the rest of the function's own line. Without the function,
    // one empty line remains, which ConvertLine() passes over.
    std::string_view lines = After(Before(After(script, "function onSongStart()"), "end"), "\n");
    EachPart(lines, "\n", [&](std::string_view line) { ConvertLine(events, line, {0}, &NoteEventData::curStep); });
}

Events LuaScriptEventConverter::Convert(std::string_view script) {
    std::string rewritten = RewriteStepConditions(script), collapsed = CollapseSpaces(rewritten);
    std::string_view text = collapsed;
    std::size_t step = text.find(STEP), beat = text.find(BEAT);
    Events events;
    if (step != text.npos) ConvertBlocks(events, text.substr(step), STEP, &NoteEventData::curStep);
    // A script with neither kind of condition gives no events, not even those of onSongStart().
    if (step != text.npos || beat != text.npos) ConvertSongStart(events, rewritten);
    // The beat pass stops at the first step condition if that comes later, and otherwise runs to
    // the end. With no step condition, step is npos and substr() limits the length.
    if (beat != text.npos)
        ConvertBlocks(events, text.substr(beat, step > beat ? step - beat : text.npos), BEAT, &NoteEventData::curBeat);
    return events;
}
