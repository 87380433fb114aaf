#pragma once
#include "core/PlayMode.h"
#include <optional>
#include <string>
#include <string_view>

// The sub-screens of the hub in which the ways to play begin, and the weeks of the story that open them.
namespace HubModes {
struct SubScreen {
    const char* name;             // stored as the one that was open last
    std::optional<GameMode> mode; // set when it opens; none: stays
    const char* object;           // of the scene's sub-screens: the one that shows it
};
const SubScreen* FindSubScreen(std::string_view name); // "search_" and the name of a song: free play

int GetUnlockWeek(const PlayMode& mode);             // no later than the last week that there is
std::string GetUnlockWeekName(const PlayMode& mode); // as the player knows it: who sings in it
} // namespace HubModes
