#pragma once
#include "bake/score/Tempo.h"
#include <string>
#include <vector>

namespace score {

struct Instrument;

// What a singer sings on one note: "ba", "o", or "wai", which ends on another vowel than it begins with.
struct Syllable {
    char consonant = 0, vowel = 'a', ending = 'a';
};

struct Note {
    double beat = 0, beats = 0;  // in the score
    double time = 0, length = 0; // the same in seconds
    float pitch = 0;             // in semitones; 60 is C4
    float strength = 0.7f;       // 0 to 1
    float before = 0;            // the pitch of a note that ends where this one begins, else 0
    double level = 0;            // decibels that its section adds
    std::vector<float> others;   // pitches of further strings that are struck with it
    std::string drum;            // of a kit
    Syllable syllable;           // of a singer
    struct Slide {
        double beat, time; // time from the note's start
        float pitch;
    };
    std::vector<Slide> slides; // where the note glides on its way
};

// One voice of the band, and how it sits in the mix.
struct Player {
    std::string name;
    const Instrument* instrument = nullptr;
    double level = 0;                     // decibels
    double pan = 0;                       // -100 to 100
    double room = 15, echo = 0, duck = 0; // 0 to 100; duck is how far it steps back on each kick of the drums
    int octave = 0;                       // for what it plays by degrees and chords
    std::vector<Note> notes;              // in order of time
};

// A score, laid out in time.
struct Music {
    enum Kind { SOUND, VOICE, LOOP, SONG, PARTS } kind = SOUND;
    bool IsLoop() const { return kind == LOOP || kind == PARTS; }
    bool HasBeats() const { return kind == LOOP || kind == SONG; } // that somebody may follow
    Tempo tempo;
    double ease = 1; // how much more room than usual its charts leave between notes
    int beatsPerBar = 4;
    int beats = 0; // in all
    std::vector<Player> players;
};

} // namespace score
