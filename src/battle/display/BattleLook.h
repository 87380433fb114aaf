#pragma once
#include "engine/Ref.h"

class Battle;
class MapData;
class SceneObject;
class TextScoreBonusEffect;

// Gives notes, bars and words of a battle the looks that its stage brings or the player has chosen.
namespace BattleLook {
// New looks: templates, or objects of a stage, named as in MapData. Where a field is none, the battle keeps its present look.
struct Looks {
    Ref<SceneObject> tapArea, perfectArea, shortNote, longNote, tapEffect, textScoreBonusEffect, comboTextEachTurnEffect,
        healthBarCustom, timeBarCustom;
};
void Take(Battle& battle, const Looks& looks);
void TakeFromStage(Battle& battle);                              // takes all looks that the battle's stage brings
void TakeEffects(Battle& battle, const MapData& map);            // takes only the stage's splash and its word for a hit
void ChangeWord(Battle& battle, Ref<TextScoreBonusEffect> word); // the new word judges hits at the old one's place
} // namespace BattleLook
