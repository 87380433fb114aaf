#pragma once
#include <string>

// Makes the charts of a song out of what is sung in its score: OUT-easy.json, OUT.json, OUT-hard.json and OUT-hell.json, which is
// for the song's stage map. Other scores have none. False with an error that names the file, the line and what was expected.
//
//   easy    beats, at least half a second apart, long notes and the edges of phrases
//   normal  all beats, and what leads into the strong ones
//   hard    all but the notes between, and both thumbs strike on the first beat of a bar
//   hell    all that two thumbs can follow, 0.095 seconds apart, and both strike on every beat where they have room
//
// OUT-voices.json isn't played, but sung by singers with a voice of their own: each note once, and as long as it is.
bool BakeCharts(const std::string& scoreFile, const std::string& outputStem, std::string& error);

// OUT.json, the whole melody for one finger: every note that is sung, one after another and as long as it is. Where the others
// join in, the player's singer leads.
bool BakeMelody(const std::string& scoreFile, const std::string& outputStem, std::string& error);
