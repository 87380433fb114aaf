#pragma once
#include <string>

// Plays a score into files that begin with outputStem: a ".wav" or ".mp3", and for songs more of them. False with an error that
// names the file, the line and what was expected. Several scores are baked at once, each on a thread of its own.
bool BakeScore(const std::string& scoreFile, const std::string& outputStem, std::string& error);
