#pragma once
#include <string>

// Where the backend is, which keeps the boards, profiles and backups of players. The secret BACKEND_URL is its address. Without
// an address the game uses a built-in backend, which nobody else sees.
namespace BackendSettings {
bool IsBuiltIn();
std::string Address(); // without a trailing "/"

// Makes a key for data that concerns only the present backend, such as what was posted there. After a change of backend the game
// starts without such data, and sends everything again. The key contains the backend's token, since the address can change.
std::string KeyForBackend(const std::string& key);
void RenameLegacyKeys(); // older versions of the game made these keys with the backend's address; call at the start
} // namespace BackendSettings
