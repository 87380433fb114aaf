#pragma once
#include "bake/Score.h"
#include "bake/score/Metre.h"

namespace chart {

// A note on one of four lanes, which are numbered from left to right.
struct Note {
    double time, length; // seconds; only held notes have a length
    double beat;
    int pitch;
    bool isPlayers;           // true: the player's note; false: the opponent's
    int phrase = 0, lane = 0; // phrase: number of the note's phrase, counted for each singer
};

// How hard a chart is for two thumbs.
struct Difficulty {
    const char* name; // ending of the chart's file name
    double gap;       // least seconds between two notes of a singer
    // Weakest places that still have notes. Long notes and the edges of phrases may be weaker.
    score::Strength weakest;
    score::Strength accents; // both thumbs strike at once on places of this strength or more
};

// All sung notes, sorted by time. The fox sings for the player.
std::vector<Note> ListNotes(const SungSong& song);

// The melody as one voice, all of it for the player. Each note ends before the next one begins.
std::vector<Note> MakeMelody(const SungSong& song);

// The notes of a chart.
//
// Easier charts leave out weak places first, but keep beats, long notes and the outline of each phrase. Lanes follow the melody,
// higher notes to the right. Fast notes alternate between the thumbs over all four lanes, as rolls, stairs and jumps, and never
// return at once to the lane before.
std::vector<Note> MakeNotes(const SungSong& song, const Difficulty& difficulty);

} // namespace chart
