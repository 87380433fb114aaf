#pragma once
#include "engine/Routine.h"
#include <string>
#include <vector>

// Pictures of the player's own for the avatar. A new picture is in use at once, and other players see it when it has reached the
// backend.
namespace CustomAvatars {
// Whether this is the id of such a picture. False: the picture comes with the game, or the id, which may be from another player,
// can't safely be a part of addresses and file names.
bool IsOne(const std::string& avatarId);
std::string PathOf(const std::string& avatarId); // the picture's path in the data folder

std::vector<std::string> All();           // ids of the player's pictures, the newest first
RoutineOf<bool> Choose(std::string jpeg); // uses a new picture; false: the picture couldn't be stored

// Uploads the picture in use, unless the present backend has it. If the backend gives the picture a new id, the player's data has
// that one from then on.
Routine Upload();
} // namespace CustomAvatars
