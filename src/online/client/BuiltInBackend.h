#pragma once
#include <string>

// The backend that is built into the game. It answers requests while no address of a shared one is set, and can be asked for
// backups afterwards, too. `folder` keeps the data, and `posters` is the list of posters that come with the game, as JSON.
void OpenBuiltInBackend(const std::string& folder, const std::string& posters);
void ForgetBuiltInPlayers(); // deletes all data except backups; call after the engine has stopped
