#pragma once
#include "core/GameMode.h"
#include <optional>
#include <string>
#include <string_view>

// The ways to play that the hub offers, and the sub-screens in which they begin.
namespace HubModes {
struct SubScreen {
    const char* name;             // stored as the one that was open last
    std::optional<GameMode> mode; // set when it opens; none: stays
    const char* object;           // of the scene's sub-screens: the one that shows it
};
const SubScreen* FindSubScreen(std::string_view name);

struct Mode {
    const char* name;                  // by which buttons ask for it
    std::optional<GameMode> mode;      // in force while its sub-screen opens; none: that of the sub-screen
    const char* subScreen;             // empty: it is played at once
    const char* menuEvent;             // by which analytics know its button
    const int* unlockWeek = nullptr;   // the week of the story that must be cleared for it; none: it is always open
    const char* description = nullptr; // what the player hears of it until then
    bool isAlwaysOn = false;           // also while the hub is being left
};
const Mode* Find(std::string_view name);
bool BeginsIn(GameMode mode, const SubScreen& subScreen); // a button leads there that sets this mode
int GetUnlockWeek(const Mode& mode);                      // no later than the last week that there is
std::string GetUnlockWeekName(const Mode& mode);          // as the player knows it: who sings in it
} // namespace HubModes
