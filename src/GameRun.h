#pragma once
#include <string>

struct StartOptions;

// The game from its start to its end, for whoever steps it: a player's window, a script, a test. Content and screen are open.
namespace GameRun {
// Configuration, settings and services hold for every scene, also for one that is started alone. `data` is the player's folder.
void Start(const StartOptions& options, const std::string& data, bool isSimulated);
void End(); // saves what the player has, or deletes it where he starts all over
} // namespace GameRun
