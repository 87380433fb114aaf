#pragma once
#include <string>

// Where the game's backend is: it keeps the boards, the players' profiles and backups. Whoever runs one for a group gives its
// address as the secret BACKEND_URL, and its tokens beside it. Without an address the game has one of its own, built in, which
// nobody else sees.
namespace BackendSettings {
bool IsBuiltIn();
std::string Address(); // without a "/" at its end

// The key under which something is stored that holds for this backend only, such as what was posted there: another one begins
// without it, and gets all that the player has. A backend is known by its token, since its address can change.
std::string KeyHere(const std::string& key);
void TakeOver(); // at the start: what older games have stored under the address
} // namespace BackendSettings
