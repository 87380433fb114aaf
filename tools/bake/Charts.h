#pragma once
#include <string>

// Makes the charts of a song out of what is sung in its score: OUT-easy.json, OUT.json, OUT-hard.json and OUT-hell.json, which is
// for the song's stage map. Other scores have none. False with an error that names the file, the line and what was expected.
//
//   easy    beats, long notes and what carries the rhythm, at least 0.34 seconds apart
//   normal  all but the quickest notes: 0.15 seconds apart
//   hard    all that two thumbs can follow, 0.095 seconds apart, and both strike on the first beat of a bar
//   hell    the same, and both strike on every beat where they have room
bool BakeCharts(const std::string& scoreFile, const std::string& outputStem, std::string& error);
