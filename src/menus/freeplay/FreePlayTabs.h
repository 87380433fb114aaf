#pragma once
#include "core/GameMode.h"
#include "engine/Asset.h"
#include <string>
#include <vector>

struct Sprite;

// A tab above the songs of free play, or a separator between tabs.
struct FreePlayTabHeaderData {
    int type = 0;            // ListSongController::Tab, FreePlayTabs::TAB_PLAYER_INFO or TAB_SEPARATE
    std::string modId = {};  // empty: the tab is for no mod
    std::string text = {};   // the mod's name
    Asset<Sprite> icon = {}; // the mod's opponent
    bool active = false;     // the tab is selected
    bool isPinned = false;   // the tab is the mod's second one, at the start of the row
};

// All tabs: the player's card, the views that everybody has, the pinned mods, and all mods.
namespace FreePlayTabs {
using List = std::vector<FreePlayTabHeaderData>;
constexpr int TAB_PLAYER_INFO = 1000; // type of the player's card
constexpr int TAB_SEPARATE = 1002;    // type of separators between tabs

List Make(GameMode mode);                                    // the tabs of a game mode, which has pinned mods of its own
void Select(List& tabs, int type, const std::string& modId); // makes a tab active, or both tabs of a pinned mod
// Pins a mod, which gets a tab behind those of the other pinned ones; or takes its pin away, with that tab.
void TogglePin(List& tabs, GameMode mode, const std::string& mod);
List OfMods(const List& tabs, const std::vector<std::string>& mods); // those of `tabs` that are for one of these mods
} // namespace FreePlayTabs
