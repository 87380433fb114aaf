#pragma once
#include <string>

// Makes the charts of a song from what is sung in its score: OUT-easy.json, OUT.json, OUT-hard.json and OUT-hell.json, which
// belongs to the song's stage map. Scores without singers get no charts. False: `error` names the file, the line and what was
// expected.
//
//   easy    beats at least half a second apart, long notes and the edges of phrases
//   normal  all beats, and the notes that lead into strong ones
//   hard    all but the weakest notes; both thumbs strike on the first beat of a bar
//   hell    all that two thumbs can follow, 0.095 seconds apart; both strike on every beat if they have room
//
// OUT-voices.json isn't played, but sung by singers who have a voice of their own: it has each sung note once, in its full
// length.
bool BakeCharts(const std::string& scoreFile, const std::string& outputStem, std::string& error);

// Makes OUT.json, the melody for one finger: sung notes in full length, one at a time. Where several sing, the player's singer
// leads.
bool BakeMelody(const std::string& scoreFile, const std::string& outputStem, std::string& error);
