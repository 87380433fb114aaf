/*
 * Turns the text of one bar into steps with their place in beats. Notes go through ReadGroup,
 * which calls itself for brackets and scales what it gets to fit; chords and values go through
 * ReadEach, which shares the bar evenly among its words. The small readers cut what they recognise
 * from the front of a view, so each next one goes on where the last stopped. Mistakes are thrown
 * as texts without a line number.
 */
#include "bake/score/Steps.h"
#include <charconv>
#include <stdexcept>
#include <string>

namespace score {

static constexpr float SOFT = 0.4f, NORMAL = 0.7f, LOUD = 1;

[[noreturn]] static void Fail(const std::string& what) { throw std::runtime_error(what); }

static bool Take(std::string_view& text, char wanted) {
    if (text.empty() || text[0] != wanted) return false;
    text.remove_prefix(1);
    return true;
}

static bool TakeDigit(std::string_view& text, int& digit) {
    if (text.empty() || text[0] < '0' || text[0] > '9') return false;
    digit = text[0] - '0';
    text.remove_prefix(1);
    return true;
}

// Reads a note like F#4, or a degree of the chord like b3'.
static void ReadPitch(std::string_view& text, Step& step) {
    std::string_view all = text;
    int letter = ReadLetter(text);
    if (letter >= 0) {
        int octave = 0;
        if (!TakeDigit(text, octave)) Fail("a note without its octave at \"" + std::string(all) + "\"; expected one like A4");
        step.kind = Step::NOTE;
        // C4 is 60, so A4 gives 9 + 12 * 5 = 69.
        step.number = letter + 12 * (octave + 1);
        // Accidentals wrap within the octave, so crossing C needs a correction: Cb4 is read as 11,
        // which gives 71, and becomes 59.
        if (all[0] == 'C' && letter > 9) step.number -= 12; // Cb4 is below C4
        // The same upwards: B#4 is read as 0, which gives 60, and becomes 72.
        if (all[0] == 'B' && letter < 2) step.number += 12;
        return;
    }
    step.kind = Step::DEGREE;
    // ReadLetter takes capitals alone, so a small b gets here as a flat. b3' ends with number 3
    // and shift -1 + 12 = 11.
    step.shift = Take(text, 'b') ? -1 : Take(text, '#') ? 1 : 0;
    if (!TakeDigit(text, step.number) || step.number == 0)
        Fail("unexpected \"" + std::string(all) +
             "\"; expected notes like A4, degrees of the chord from 1 to 9, x for a hit or the whole chord, - to hold, . for "
             "silence");
    while (Take(text, '\'')) step.shift += 12;
    while (Take(text, ',')) step.shift -= 12;
}

static Step ReadSymbol(std::string_view& text) {
    Step step;
    // Silence still takes up a place in the bar, so it gives a step too.
    if (Take(text, '.')) return step;
    step.isSlide = Take(text, '~');
    if (Take(text, '-')) {
        step.kind = Step::HOLD;
    } else if (text.starts_with('x') || text.starts_with('X') || text.starts_with('o')) {
        step.kind = Step::HIT;
        step.strength = text[0] == 'x' ? NORMAL : text[0] == 'X' ? LOUD : SOFT;
        text.remove_prefix(1);
    } else {
        ReadPitch(text, step);
    }
    if (step.isSlide && step.kind != Step::NOTE && step.kind != Step::DEGREE) Fail("~ leads to no note; expected one like ~A4");
    // These marks come last, so they override the strength of x, X or o.
    if (Take(text, '!')) step.strength = LOUD;
    if (Take(text, '?')) step.strength = SOFT;
    return step;
}

static void Scale(std::vector<Step>& steps, double factor, double offset) {
    for (Step& s : steps) {
        s.beat = offset + s.beat * factor;
        s.beats *= factor;
    }
}

// Each symbol or group in brackets counts as one beat; the caller scales them to fit.
static std::vector<Step> ReadGroup(std::string_view& text, int& count, bool isInBrackets) {
    std::vector<Step> steps;
    for (count = 0;; count++) {
        while (Take(text, ' ') || Take(text, '\t')) {
        }
        if (isInBrackets && text.empty()) Fail("[ without its ]");
        // Outside brackets a stray ] isn't taken here and fails in ReadPitch as an unexpected
        // symbol.
        if (text.empty() || (isInBrackets && Take(text, ']'))) return steps;
        std::vector<Step> inner;
        if (Take(text, '[')) {
            int parts = 0;
            inner = ReadGroup(text, parts, true);
            if (parts == 0) Fail("nothing in [ ]; expected steps that share one");
            // Squeezes the group into one place, which the next Scale moves to its position: [x x]
            // as second symbol starts at 1 and 1.5.
            Scale(inner, 1.0 / parts, 0);
        } else {
            inner = {ReadSymbol(text)};
        }
        Scale(inner, 1, count);
        steps.insert(steps.end(), inner.begin(), inner.end());
    }
}

std::vector<Step> ReadNotes(std::string_view bar, int beats) {
    int count = 0;
    std::vector<Step> steps = ReadGroup(bar, count, false);
    // An empty bar is allowed, and has to leave before the divisions by count.
    if (count == 0) return steps;
    // With 4 beats, counts that divide 48 pass, such as 3, 8 or 16, and so does 32 by the second
    // test; 5 fails.
    if (12 * beats % count != 0 && count != 8 * beats)
        Fail("a bar of " + std::to_string(count) + " steps; expected a number that divides its " + std::to_string(beats) +
             " beats, like " + std::to_string(2 * beats) + " or " + std::to_string(4 * beats));
    Scale(steps, double(beats) / count, 0);
    return steps;
}

template <class Read> static std::vector<Step> ReadEach(std::string_view bar, int beats, Read read) {
    std::vector<Step> steps;
    std::vector<std::string_view> words = SplitWords(bar);
    for (std::size_t i = 0; i < words.size(); i++) {
        // A dash adds no step but keeps its place: with 4 beats, "Dm7 - - G7" puts G7 at 3.
        if (words[i] == "-") continue;
        steps.emplace_back();
        steps.back().beat = double(beats) * i / words.size();
        read(words[i], steps.back());
    }
    return steps;
}

std::vector<Step> ReadChords(std::string_view bar, int beats) {
    return ReadEach(bar, beats, [](std::string_view word, Step& step) {
        step.kind = Step::CHORD;
        step.chord = ReadChord(word);
    });
}

std::vector<Step> ReadValues(std::string_view bar, int beats, double low, double high) {
    return ReadEach(bar, beats, [=](std::string_view word, Step& step) {
        step.kind = Step::VALUE;
        step.value = ReadNumber(word, low, high);
    });
}

double ReadNumber(std::string_view text, double low, double high) {
    double number = 0;
    auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The number has to fill the whole text, so "4x" fails. The negated range test also turns away
    // NaN, for which every comparison is false.
    if (problem != std::errc() || end != text.data() + text.size() || !(number >= low && number <= high))
        Fail("unexpected \"" + std::string(text) + "\"; expected a number from " + std::to_string(int(low)) + " to " +
             std::to_string(int(high)));
    return number;
}

// The words are views into the given text, which has to live and stay unchanged as long as they
// are used.
std::vector<std::string_view> SplitWords(std::string_view text) {
    std::vector<std::string_view> words;
    for (;;) {
        // Counting \r as space lets files with Windows line ends read the same.
        std::size_t start = text.find_first_not_of(" \t\r");
        if (start == text.npos) return words;
        text.remove_prefix(start);
        words.push_back(text.substr(0, text.find_first_of(" \t\r")));
        text.remove_prefix(words.back().size());
    }
}

} // namespace score
