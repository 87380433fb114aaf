#pragma once
#include "battle/touch/SteeringFingers.h"
#include "battle/touch/TouchReader.h"

class PebblehopGameController;

// Fingers anywhere on the screen steer the ball by moving sideways. Keys of the left hand move it a lane to the left, keys of the
// right hand to the right.
class HopBall : public TouchReader {
public:
    explicit HopBall(PebblehopGameController& battle);

    void Handle(const BattleTouch& touch) override;
    void Hold() override {}
    void Clear() override;
    Vec PlaceOn(int side, int lane) const override;

    void MoveTo(double time); // follows the fingers smoothly up to this song time
    void PutAt(float place) { x = wanted = place; }

    float x = 0; // position of the ball across the road

private:
    void Steer(float place);

    PebblehopGameController& owner;
    SteeringFingers fingers;
    float wanted = 0; // position to which the fingers lead the ball
    double now = 0;   // song time in seconds up to which the ball has moved
};
