#pragma once
#include "engine/Ref.h"

class GameController;
class MapData;
class SceneObject;
class TextScoreBonusEffect;

// What notes, bars and words of a battle look like: as its stage or the player brings them, else as everywhere.
namespace BattleLook {
// Templates, or objects of a stage; what is none stays as it is. Named as in MapData.
struct Things {
    Ref<SceneObject> tapArea, perfectArea, shortNote, longNote, tapEffect, textScoreBonusEffect, comboTextEachTurnEffect,
        healthBarCustom, timeBarCustom;
};
void Take(GameController& battle, const Things& things);
void TakeFromStage(GameController& battle);
void TakeEffects(GameController& battle, const MapData& map);            // only what is seen of a hit
void ChangeWord(GameController& battle, Ref<TextScoreBonusEffect> word); // that judges a hit, where the old one stands
} // namespace BattleLook
