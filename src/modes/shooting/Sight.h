#pragma once
#include "battle/touch/SteeringFingers.h"
#include "battle/touch/TouchReader.h"

class ShottingGameController;

// Fingers anywhere on the screen move the sight sideways. While a finger is down, notes under the sight are hit as they arrive.
// Keys put the sight on their lanes.
class Sight : public TouchReader {
public:
    explicit Sight(ShottingGameController& battle);

    void Handle(const BattleTouch& touch) override;
    void Hold() override;
    void Clear() override { lanesPassed = 0; }
    Vec PlaceOn(int side, int lane) const override;

    float x = 0; // place of the sight on the line of the targets

private:
    bool IsKey(Vec at) const;
    void MoveTo(float place);
    bool IsAimedAt(const BoxBase& note) const;
    void Shoot(BoxBase& note);

    static constexpr int NONE = -1;
    ShottingGameController& owner;
    SteeringFingers fingers;
    float wanted = 0;    // place to which fingers lead the sight; may lie beyond the edge
    int lane = NONE;     // the lane under the sight; NONE: the sight hasn't moved yet
    int lanesPassed = 0; // lanes that the sight has crossed since the last hit
};
