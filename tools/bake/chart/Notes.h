#pragma once
#include "bake/Score.h"
#include "bake/score/Metre.h"

namespace chart {

// A note that is played on one of four lanes, from left to right.
struct Note {
    double time, length; // seconds; only what is held has a length
    double beat;
    int pitch;
    bool isPlayers;           // else the opponent's
    int phrase = 0, lane = 0; // the phrases of each singer are counted
};

// What a difficulty asks of two thumbs.
struct Difficulty {
    const char* name;        // behind that of the song
    double gap;              // seconds; a singer's notes follow each other no closer
    score::Strength weakest; // place that still has notes, but for long ones and those at the edge of a phrase
    score::Strength accents; // from this strength on, both thumbs strike at once
};

// What all singers sing, in order of time. The fox sings for the player.
std::vector<Note> ListNotes(const SungSong& song);

// The same without a second voice: all of it is the player's, and each note ends when the next one begins at the latest.
std::vector<Note> MakeMelody(const SungSong& song);

// What is played of it.
//
// The easier charts leave out weak places first, so that beats, long notes and the outline of each phrase stay. The lanes follow
// the melody, higher notes to the right. Notes in quick succession go from thumb to thumb over all four lanes, as rolls, stairs
// and jumps: none returns at once to the lane that it came from.
std::vector<Note> MakeNotes(const SungSong& song, const Difficulty& difficulty);

} // namespace chart
