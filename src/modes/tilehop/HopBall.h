#pragma once
#include "battle/touch/TouchReader.h"

class PebblehopGameController;

// One finger steers the ball, anywhere on the screen: only its way to the side counts. A new touch takes the ball where it is,
// and without one it stays there. The keys of the left hand move it a lane to the left, those of the right hand to the right.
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
    static constexpr int NONE = -1;
    void Steer(float place);

    PebblehopGameController& game;
    int finger = NONE; // the last that has come down; others don't count
    float fingerX = 0, wanted = 0;
    double now = 0;
};
