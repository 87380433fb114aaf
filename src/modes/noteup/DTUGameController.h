#pragma once
#include "battle/GameController.h"

// Notes rise from the bottom to the second row of receptors, near the top of the screen. The first row stays at the bottom, where
// the fingers are. Notes pass behind it.
class DTUGameController : public GameController {
public:
    void SetUpSides() override { sides = {{1, tTapArea2, boxsContainer, defaulBoxPos}}; }
};
