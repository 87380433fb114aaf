#pragma once
#include "core/GameMode.h"
#include "engine/Asset.h"
#include <string>
#include <vector>

struct Sprite;

// A tab above the songs of free play, or what stands between two of them.
struct FreePlayTabHeaderData {
    int type = 0;                      // a tab of ListSongController, or one of FreePlayTabs
    std::string modId = {}, text = {}; // of a mod, and its name
    int week = 0;                      // its first one
    Asset<Sprite> icon = {};           // its opponent
    bool active = false, isPinned = false;
};

// The tabs that there are: the player's card, the views that everybody has, the mods that he has pinned, and all mods.
namespace FreePlayTabs {
using List = std::vector<FreePlayTabHeaderData>;
constexpr int TAB_PLAYER_INFO = 1000, TAB_SEPARATE = 1002;

List Make(GameMode mode);                                          // pins differ from mode to mode
void Select(List& tabs, int type, const std::string& modId);       // a pinned mod has two, and both are marked
void TogglePin(List& tabs, GameMode mode, const std::string& mod); // the last one that is pinned comes last
List OfMods(const List& tabs, const std::vector<std::string>& mods);
} // namespace FreePlayTabs
