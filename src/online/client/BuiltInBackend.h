#pragma once
#include <string>

// Answers what the game asks its backend, as long as nobody has given the address of another one. What was posted or moved there
// stays within reach afterwards.
// The folder is made with the first request. The posters are those that come with the game.
void OpenBuiltInBackend(const std::string& folder, const std::string& posters);
void ForgetBuiltInPlayers(); // once it is closed; what they have put away with a code stays
