#pragma once
#include "engine/Ref.h"

class GameController;
class MapData;
class TextScoreBonusEffect;

// What notes, bars and words of a battle look like: as its stage brings them, else as everywhere.
namespace BattleLook {
void TakeFromStage(GameController& battle);
void TakeEffects(GameController& battle, const MapData& map);            // only what is seen of a hit
void ChangeWord(GameController& battle, Ref<TextScoreBonusEffect> word); // that judges a hit, where the old one stands
} // namespace BattleLook
