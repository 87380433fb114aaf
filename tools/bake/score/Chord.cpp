/*
 * Turns a chord's name into numbers and answers how far a degree lies above the root and which
 * pitches make up the chord. ReadChord cuts the name into root, quality and bass; Interval and
 * Voicing then work from the chord's semitones. Root and bass are 0 to 11 above C once a chord is
 * read, and -1 marks a failed read on the way.
 */
#include "bake/score/Chord.h"
#include <algorithm>
#include <stdexcept>
#include <string>

namespace score {

static const struct Quality {
    std::string_view name;
    std::vector<int> intervals;
} QUALITIES[] = {
    {"", {0, 4, 7}},
    {"m", {0, 3, 7}},
    {"5", {0, 7}},
    {"7", {0, 4, 7, 10}},
    {"m7", {0, 3, 7, 10}},
    {"maj7", {0, 4, 7, 11}},
    {"6", {0, 4, 7, 9}},
    {"m6", {0, 3, 7, 9}},
    {"9", {0, 4, 7, 10, 14}},
    {"m9", {0, 3, 7, 10, 14}},
    {"maj9", {0, 4, 7, 11, 14}},
    {"add9", {0, 4, 7, 14}},
    {"13", {0, 4, 10, 14, 21}},
    {"7b9", {0, 4, 7, 10, 13}},
    {"sus2", {0, 2, 7}},
    {"sus4", {0, 5, 7}},
    {"7sus4", {0, 5, 7, 10}},
    {"dim", {0, 3, 6}},
    {"m7b5", {0, 3, 6, 10}},
    {"aug", {0, 4, 8}},
};

int ReadLetter(std::string_view& text) {
    static const int SEMITONES[] = {9, 11, 0, 2, 4, 5, 7}; // A to G
    if (text.empty() || text[0] < 'A' || text[0] > 'G') return -1;
    int semitones = SEMITONES[text[0] - 'A'];
    text.remove_prefix(1);
    // A flat adds 11 instead of taking 1 away, so the sum can't fall below 0 before the remainder:
    // Cb gives 11.
    for (; !text.empty() && (text[0] == '#' || text[0] == 'b'); text.remove_prefix(1)) semitones += text[0] == '#' ? 1 : 11;
    return semitones % 12;
}

Chord ReadChord(std::string_view name) {
    std::string_view rest = name;
    Chord chord;
    chord.root = chord.bass = ReadLetter(rest);
    std::size_t slash = rest.find('/');
    if (slash != rest.npos) {
        std::string_view bass = rest.substr(slash + 1);
        chord.bass = ReadLetter(bass);
        // Text left over after the bass makes the whole chord unknown.
        if (!bass.empty()) chord.bass = -1;
        rest = rest.substr(0, slash);
    }
    auto quality = std::ranges::find(QUALITIES, rest, &Quality::name);
    if (chord.root < 0 || chord.bass < 0 || quality == std::end(QUALITIES)) {
        std::string known;
        for (auto& q : QUALITIES) known += " C" + std::string(q.name);
        throw std::runtime_error("unknown chord \"" + std::string(name) + "\"; expected one like" + known + " C/E");
    }
    chord.intervals = quality->intervals;
    return chord;
}

int Chord::Interval(int degree) const {
    static const int MAJOR[] = {0, 2, 4, 5, 7, 9, 10};
    int octave = (degree - 1) / 7, step = (degree - 1) % 7;
    // Degree 1 follows the slash: in C/E it gives 4, and degree 8 gives 16.
    if (step == 0) return (bass - root + 12) % 12 + 12 * octave;
    auto own = [&](int low, int high, int other) {
        for (int i : intervals)
            if (i >= low && i <= high) return i;
        return other;
    };
    // The chord's own note wins if it has one near the degree: in sus4 degree 3 gives 5, in m7b5
    // degree 5 gives 6.
    int interval = step == 2 ? own(3, 5, 4) : step == 4 ? own(6, 8, 7) : step == 6 ? own(9, 11, 10) : MAJOR[step];
    return interval + 12 * octave;
}

std::vector<int> Chord::Voicing(int lowest) const {
    std::vector<int> pitches;
    // The second remainder lifts negative values, so pitches stay within lowest to lowest + 11. C
    // from 55 gives 60, 64 and 55, hence the sort.
    for (int interval : intervals)
        if (interval > 0 || intervals.size() < 5) // a chord of five notes leaves its root to the bass
            pitches.push_back(lowest + ((root + interval - lowest) % 12 + 12) % 12);
    std::ranges::sort(pitches);
    return pitches;
}

} // namespace score
