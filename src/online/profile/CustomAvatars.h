#pragma once
#include "engine/Routine.h"
#include <string>
#include <vector>

// Pictures of the player's own for the avatar. A new one is in use at once, and others see it when it has reached the backend.
namespace CustomAvatars {
// False: a picture that comes with the game. Ids of other players become parts of addresses and file names.
bool IsOne(const std::string& avatarId);
std::string PathOf(const std::string& avatarId);

std::vector<std::string> All();           // ids of the player's pictures, the newest first
RoutineOf<bool> Choose(std::string jpeg); // uses a new picture; false: it couldn't be stored

// Uploads the picture in use, unless the present backend has it. The backend may give it a new id, which then replaces the old
// one.
Routine Upload();
} // namespace CustomAvatars
