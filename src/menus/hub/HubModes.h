#pragma once
#include "core/PlayMode.h"
#include <string>
#include <string_view>

// How the ways to play stand in the hub: where each begins, and the week of the story that opens it.
namespace HubModes {
// Which begins in a sub-screen of this name; "search_" and the name of a song: free play. None: it is another one.
const PlayMode* OfSubScreen(std::string_view name);

int GetUnlockWeek(const PlayMode& mode);             // no later than the last week that there is
std::string GetUnlockWeekName(const PlayMode& mode); // as the player knows it: who sings in it
} // namespace HubModes
