#pragma once
#include "battle/GameController.h"

// Notes rise from the bottom to the second row of receptors, near the top. The first row stays below, where the fingers are, and
// the notes pass behind it.
class DTUGameController : public GameController {
public:
    void SetUpSides() override { sides = {{1, tTapArea2, boxsContainer, defaulBoxPos}}; }
};
