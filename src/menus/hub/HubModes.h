#pragma once
#include "core/PlayMode.h"
#include <string>
#include <string_view>

// Game modes in the hub: the sub-screen where each begins, and the week of the story that unlocks it.
namespace HubModes {
// The mode that begins in this sub-screen; for "search_" with a song's name: free play. Null if there is none.
const PlayMode* OfSubScreen(std::string_view name);

int GetUnlockWeek(const PlayMode& mode);             // at most the last week of the story
std::string GetUnlockWeekName(const PlayMode& mode); // as players know the week
} // namespace HubModes
