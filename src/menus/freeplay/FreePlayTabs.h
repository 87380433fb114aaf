#pragma once
#include "core/GameMode.h"
#include "engine/Asset.h"
#include <string>
#include <vector>

struct Sprite;

// A tab above the songs of free play, or a separator between tabs.
struct FreePlayTabHeaderData {
    int type = 0;                      // a tab of ListSongController or FreePlayTabs
    std::string modId = {}, text = {}; // id and name of a mod
    int week = 0;                      // the mod's first week
    Asset<Sprite> icon = {};           // the mod's opponent
    bool active = false, isPinned = false;
};

// All tabs: the player's card, the views that everybody has, the pinned mods, and all mods.
namespace FreePlayTabs {
using List = std::vector<FreePlayTabHeaderData>;
constexpr int TAB_PLAYER_INFO = 1000, TAB_SEPARATE = 1002;

List Make(GameMode mode);                                          // pinned mods differ from mode to mode
void Select(List& tabs, int type, const std::string& modId);       // marks both tabs of a pinned mod
void TogglePin(List& tabs, GameMode mode, const std::string& mod); // adds the mod behind the other pins, or removes it there
List OfMods(const List& tabs, const std::vector<std::string>& mods);
} // namespace FreePlayTabs
