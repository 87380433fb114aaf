#pragma once
#include "battle/display/HealthBar.h"

// Where the battle has the player's health, two players see how their points compare: whoever leads has more of the screen, and
// the crown.
class TwoBopsterHealthBar : public HealthBar {
public:
    Ref<Text> txtPlayerHealth, txtOpponentHealth;         // points
    Ref<Text> txtPlayerScoreRatio, txtOpponentScoreRatio; // what a hit is worth
    Ref<SceneObject> playerCrown, opponentCrown;

    void Describe(Fields& fields) override;
    void Wake() override { ShowPoints(0, 0); }

    void ShowPoints(int first, int second);
    void UpdateScoreRatioText(double first, double second);
};
