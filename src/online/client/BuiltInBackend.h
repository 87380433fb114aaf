#pragma once
#include <string>

// Answers the game's requests to its backend while no address of another one is set. Its data stays within reach afterwards. The
// first request makes the folder. `posters` are those that come with the game.
void OpenBuiltInBackend(const std::string& folder, const std::string& posters);
void ForgetBuiltInPlayers(); // call once the backend is closed; backups stay
