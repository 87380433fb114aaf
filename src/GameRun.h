#pragma once
#include <string>

struct StartOptions;

// Starts and ends the game for whoever runs its frames: the window, a script or a test. Content and screen must be open already.
namespace GameRun {
// Sets up configuration, settings and services, which every scene needs. `data` is the folder with the player's data.
void Start(const StartOptions& options, const std::string& data, bool isSimulated);
void End(); // saves the player's data, or deletes it if the player has asked to start all over
} // namespace GameRun
