#pragma once
#include "bake/score/Tempo.h"
#include <string>
#include <vector>

namespace score {

struct Instrument;

// The syllable sung on one note: "ba", "o", or "wai", which changes its vowel.
struct Syllable {
    char consonant = 0, vowel = 'a', ending = 'a';
};

struct Note {
    double beat = 0, beats = 0;  // place and length in the score
    double time = 0, length = 0; // place and length in seconds
    float pitch = 0;             // semitones; 60 is C4
    float strength = 0.7f;       // 0 to 1
    float before = 0;            // pitch of the note that ends where this one begins; 0: there is none
    double level = 0;            // decibels added by the section
    std::vector<float> others;   // pitches of other strings that are struck together with this note
    std::string drum;            // name of the drum, for drum kits
    Syllable syllable;           // for singers
    struct Slide {
        double beat, time; // time: seconds from the note's start
        float pitch;
    };
    std::vector<Slide> slides; // pitches to which the note glides
};

// A member of the band, with the settings for the mix.
struct Player {
    std::string name;
    const Instrument* instrument = nullptr;
    double level = 0;                     // decibels
    double pan = 0;                       // -100 to 100
    double room = 15, echo = 0, duck = 0; // 0 to 100; duck: how much softer the player gets on each kick of the drums
    int octave = 0;                       // octaves added to notes from degrees and chords
    std::vector<Note> notes;              // sorted by time
};

// A score with the time of every note.
struct Music {
    enum Kind { SOUND, VOICE, LOOP, SONG, PARTS } kind = SOUND;
    bool IsLoop() const { return kind == LOOP || kind == PARTS; }
    // True: the music's beats are written to a file, by which the game moves.
    bool HasBeats() const { return kind == LOOP || kind == SONG; }
    Tempo tempo;
    double ease = 1; // factor for the distance between notes in the song's charts
    int beatsPerBar = 4;
    int beats = 0; // length of the music in beats
    std::vector<Player> players;
};

} // namespace score
