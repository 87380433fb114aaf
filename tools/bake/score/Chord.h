#pragma once
#include <string_view>
#include <vector>

namespace score {

// A chord, read from a name such as Dm7, Bbmaj7 or A7/C#.
struct Chord {
    int root = 0, bass = 0;     // semitones above C
    std::vector<int> intervals; // semitones above the root

    // Semitones from the root to a degree: 3, 5 and 7 as in the chord, or a minor 7 if it has none; the others as in a major
    // scale. 1 is the bass, the note after the slash.
    int Interval(int degree) const;
    // The chord in close position from this pitch upwards. All chords use the same octave, so that hands hardly move.
    std::vector<int> Voicing(int lowest) const;
};

Chord ReadChord(std::string_view name); // throws an error text
// Removes a note's name like F# from the text; gives semitones above C, or -1 if there is none.
int ReadLetter(std::string_view& text);

} // namespace score
