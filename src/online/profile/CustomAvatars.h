#pragma once
#include "engine/Routine.h"
#include <string>
#include <vector>

// The player's own pictures. One is his face at once, and others see it when it has reached the backend.
namespace CustomAvatars {
bool IsOne(const std::string& avatarId); // else it is one of the cast. Ids of other players become addresses and names of files
std::string PathOf(const std::string& avatarId);

std::vector<std::string> All();           // his, the newest first
RoutineOf<bool> Choose(std::string jpeg); // a new one; false: it couldn't be stored

// Brings the one in use to the present backend, where it isn't there yet. That may know it by another id, which is his from then
// on.
Routine Upload();
} // namespace CustomAvatars
