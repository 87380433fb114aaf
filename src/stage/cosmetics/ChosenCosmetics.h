#pragma once
#include "engine/Component.h"

class MapData;

// What the player has chosen for the stage in place of its own, but for singers. Nothing can be chosen yet.
namespace ChosenCosmetics {
inline Routine PutOn(Ref<MapData>) { co_return; } // notes, splashes, bars, words, count-in
} // namespace ChosenCosmetics
