#pragma once
#include "bake/score/Tempo.h"
#include <string>
#include <vector>

// Plays a score, a text whose format stands in score/README.md, into files beside each other:
//   a sound  OUT.wav
//   a voice  OUT.wav, and OUT.json, which says where each of its notes lies
//   a loop   OUT.wav, which follows itself without a seam, and OUT.beats.json
//   parts    OUT/PLAYER.ogg, a loop for each player, and OUT/PLAYER.json, the steps that he dances to it
//   a song   OUT_Inst.mp3 and OUT_Voices.mp3, of the same length, and OUT.beats.json
// False with an error that names the file, the line and what was expected.
bool BakeScore(const std::string& scoreFile, const std::string& outputStem, std::string& error);

// A note that one of the singers sings.
struct SungNote {
    std::string singer;  // the player's name in the score
    double time, length; // seconds in the baked tracks
    double beat;         // the same place in beats from the start, without swing: whole ones are the strong places
    int pitch;           // in semitones; 60 is the C4 of the score
};

// What is sung in a song, and when. Charts are made of this, so that they always lie on the music.
struct SungSong {
    std::vector<SungNote> notes; // in order of time; none in a sound or a loop
    score::Tempo tempo;
    int beats = 0, beatsPerBar = 4;
    double ease = 1; // how much more room than usual its charts leave between notes
};
bool ReadSungSong(const std::string& scoreFile, SungSong& song, std::string& error);
