#pragma once
#include "engine/data/Result.h"
#include <optional>
#include <string>

// Plays a song by its name, without any menu: for the command line and for tests.
namespace DirectPlay {
// Opens the song in the mode of play to which `scene` belongs. Without a scene, or with one of no mode, the song is played as in
// free play.
Result Open(const std::string& song, const std::string& difficulty, const std::string& scene = {});
bool IsOver(); // the song was won, lost or broken off
Result Play(); // runs the song to its end as fast as the machine can; fails if the song doesn't start or stands still
std::optional<double> Time(); // song time in seconds; none until a song is loaded
std::string Report();         // the record of the play, as JSON in one line
} // namespace DirectPlay
