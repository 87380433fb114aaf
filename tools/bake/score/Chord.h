#pragma once
#include <string_view>
#include <vector>

namespace score {

// A chord by its usual name: Dm7, Bbmaj7, A7/C#.
struct Chord {
    int root = 0, bass = 0;     // semitones above C
    std::vector<int> intervals; // above the root

    // Where a degree lies above the root: 3, 5 and 7 are the chord's own, the others lie as in a major scale.
    // 7 is the small one where the chord has none, and 1 the note after the slash.
    int Interval(int degree) const;
    // The chord in close position from this pitch upwards. As every chord uses the same octave, hands hardly move between them.
    std::vector<int> Voicing(int lowest) const;
};

Chord ReadChord(std::string_view name); // throws what is wrong with it
int ReadLetter(std::string_view& text); // takes a name like F# off the text; semitones above C, below 0 if there's none

} // namespace score
