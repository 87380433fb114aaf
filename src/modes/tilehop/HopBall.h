#pragma once
#include "battle/touch/SteeringFingers.h"
#include "battle/touch/TouchReader.h"

class PebblehopGameController;

// Fingers steer the ball, anywhere on the screen: only their way to the side counts. A new touch takes the ball where it is, and
// without one it stays there. The keys of the left hand move it a lane to the left, those of the right hand to the right.
class HopBall : public TouchReader {
public:
    explicit HopBall(PebblehopGameController& battle);

    void Handle(const BattleTouch& touch) override;
    void Hold() override {}
    void Clear() override;
    Vec PlaceOn(int side, int lane) const override;

    void MoveTo(double time); // of the song: it follows the finger smoothly
    void PutAt(float place) { x = wanted = place; }

    float x = 0; // on the road

private:
    void Steer(float place);

    PebblehopGameController& game;
    SteeringFingers fingers;
    float wanted = 0;
    double now = 0;
};
