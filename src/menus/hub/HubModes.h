#pragma once
#include "core/PlayMode.h"
#include <string>
#include <string_view>

// Game modes in the hub: the sub-screen where each begins, and the week of the story that unlocks it.
namespace HubModes {
// The mode that begins in this sub-screen; null: none. Names that begin with SceneController::SEARCH belong to free play.
const PlayMode* OfSubScreen(std::string_view name);

int GetUnlockWeek(const PlayMode& mode);             // week of the story that unlocks the mode; at most the last one
std::string GetUnlockWeekName(const PlayMode& mode); // name of the week that unlocks the mode, in the player's language
} // namespace HubModes
