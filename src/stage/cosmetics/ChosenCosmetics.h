#pragma once
#include "engine/Component.h"

class MapData;
enum class CharacterRole : int;

// What the player has chosen for the stage in place of its own. Nothing can be chosen yet.
namespace ChosenCosmetics {
inline RoutineOf<Ref<SceneObject>> LoadCharacter(CharacterRole) { co_return nullptr; } // a template; none: the stage's singer
inline Routine PutOn(Ref<MapData>) { co_return; }                                      // notes, splashes, bars, words, count-in
inline void SelectRandomCharacters(int) {}                                             // another number, other singers
} // namespace ChosenCosmetics
