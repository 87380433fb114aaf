#pragma once
#include "bake/score/Music.h"
#include "bake/score/synth/Stereo.h"
#include <functional>
#include <string_view>

namespace score {

// What a player can play. Every note sounds for itself: nothing that one leaves behind changes the next, so a loop is the same
// each time.
struct Instrument {
    enum Kind { NOTES, KIT, SINGER } kind = NOTES;
    const char* name;
    int lowest = 60;                                // chords and their roots lie in the octave from here
    std::function<void(const Note&, Stereo&)> play; // fills the sound from the note's start until it has died away
    std::vector<Syllable> words = {};               // what a singer sings where the score has no words

    // What it makes of the whole chord: a note for each tone, one stroke over all strings, only root and fifth, as a distorted
    // guitar needs it, or the root alone.
    enum Chord { TONES, STRUMMED, FIFTHS, ROOT } chord = TONES;
};

const Instrument& FindInstrument(std::string_view name); // throws which ones there are
std::string DrumNames();                                 // each after a space

} // namespace score
