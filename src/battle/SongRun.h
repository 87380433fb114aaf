#pragma once
#include "engine/data/Result.h"
#include <optional>
#include <string>

// A song that is asked for by name, from the command line or a test, without any menu.
namespace SongRun {
// In free play, and in this scene; none: the game's.
Result Open(const std::string& song, const std::string& difficulty, const std::string& scene = {});
bool IsOver();                // won or lost
Result Play();                // to its end, as fast as the machine can; fails where the song doesn't start, or stands still
std::optional<double> Time(); // seconds of the song; none before there is one
std::string Report();         // the record of the play, as JSON in one line
} // namespace SongRun
