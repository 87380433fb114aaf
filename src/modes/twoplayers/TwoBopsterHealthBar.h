#pragma once
#include "battle/display/HealthBar.h"

// Compares the points of two players, in place of the health bar. The player who leads has more of the screen, and a crown.
class TwoBopsterHealthBar : public HealthBar {
public:
    Ref<Text> txtPlayerHealth, txtOpponentHealth;         // points of the lower and the upper player
    Ref<Text> txtPlayerScoreRatio, txtOpponentScoreRatio; // factors on the points for a hit of either player
    Ref<SceneObject> playerCrown, opponentCrown;

    void Describe(Fields& fields) override;
    void Wake() override { ShowPoints(0, 0); }

    void ShowPoints(int first, int second);
    void UpdateScoreRatioText(double first, double second);
};
