#pragma once

class GameController;

// What notes, bars and words of a battle look like: as its stage brings them, else as everywhere.
namespace BattleLook {
void TakeFromStage(GameController& battle);
}
