#pragma once
#include <string>

// Where the game's backend is, which keeps the boards, profiles and backups of players. Whoever runs a backend for a group sets
// its address as the secret BACKEND_URL, and its tokens beside it. Without an address the game uses a built-in backend, which
// nobody else sees.
namespace BackendSettings {
bool IsBuiltIn();
std::string Address(); // without a trailing "/"

// The key for data that concerns this backend only, such as what was posted there. After a change of backend the game starts
// without such data, and sends everything again. A backend is known by its token, since its address can change.
std::string KeyHere(const std::string& key);
void TakeOver(); // called at the start: takes over data that older versions stored by the backend's address
} // namespace BackendSettings
