#pragma once
#include "engine/Ref.h"

class Battle;
class MapData;
class SceneObject;
class TextScoreBonusEffect;

// Gives notes, bars and words of a battle the looks that its stage brings or the player has chosen.
namespace BattleLook {
// New looks: templates, or objects of a stage, named as in MapData. Where a field is none, the battle keeps its present look.
struct Things {
    Ref<SceneObject> tapArea, perfectArea, shortNote, longNote, tapEffect, textScoreBonusEffect, comboTextEachTurnEffect,
        healthBarCustom, timeBarCustom;
};
void Take(Battle& battle, const Things& things);
void TakeFromStage(Battle& battle);
void TakeEffects(Battle& battle, const MapData& map);            // only the splash and the word that a hit shows
void ChangeWord(Battle& battle, Ref<TextScoreBonusEffect> word); // the new word judges hits at the old one's place
} // namespace BattleLook
