#pragma once
#include "bake/score/Tempo.h"
#include <string>
#include <vector>

// Plays a score into sound files. score/README.md describes the format of scores; the score's kind decides what is written:
//   a sound  OUT.wav
//   a voice  OUT.wav, and OUT.json with the place of each of its notes
//   a loop   OUT.wav, which repeats without a gap, and OUT.beats.json
//   parts    OUT/PLAYER.ogg, a loop for each player, and OUT/PLAYER.json with that player's dance steps
//   a song   OUT_Inst.mp3 and OUT_Voices.mp3 of the same length, and OUT.beats.json
// False: `error` names the file, the line and what was expected.
bool BakeScore(const std::string& scoreFile, const std::string& outputStem, std::string& error);

struct SungNote {
    std::string singer;  // name of the player in the score
    double time, length; // seconds in the baked tracks
    double beat;         // beats from the start, without swing; whole numbers are strong
    int pitch;           // semitones; 60 is C4
};

// All that is sung in a song. Charts are made from it, so that they always fit the music.
struct SungSong {
    std::vector<SungNote> notes; // sorted by time; empty for sounds and loops
    score::Tempo tempo;
    int beats = 0, beatsPerBar = 4;
    double ease = 1; // factor for the distance between notes in its charts
};
bool ReadSungSong(const std::string& scoreFile, SungSong& song, std::string& error);
