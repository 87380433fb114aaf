#pragma once
#include "bake/score/Music.h"
#include "bake/score/synth/Stereo.h"
#include <functional>
#include <string_view>

namespace score {

// What a player can play. Each note is independent of the others, so that a loop sounds the same in each round.
struct Instrument {
    enum Kind { NOTES, KIT, SINGER } kind = NOTES;
    const char* name;
    int lowest = 60;                                // MIDI note; chords and their roots are in the octave from here on
    std::function<void(const Note&, Stereo&)> play; // fills `out` with the sound, from the note's start until it is silent
    std::vector<Syllable> words = {};               // syllables that a singer uses if the score has no words

    // How it plays a chord: a note for each tone, one stroke over all strings, root and fifth (for distortion), or the root.
    enum Chord { TONES, STRUMMED, FIFTHS, ROOT } chord = TONES;
};

const Instrument& FindInstrument(std::string_view name); // throws a list of the known names
std::string DrumNames();                                 // with a space before each name

} // namespace score
