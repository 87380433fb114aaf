#pragma once
#include "battle/touch/SteeringFingers.h"
#include "battle/touch/TouchReader.h"

class ShottingGameController;

// Fingers, anywhere on the screen, move the sight as they move themselves. While one is down, each note on the lane under the
// sight is hit as it arrives. A key of the keyboard puts the sight on its lane.
class Sight : public TouchReader {
public:
    explicit Sight(ShottingGameController& battle);

    void Handle(const BattleTouch& touch) override;
    void Hold() override;
    void Clear() override { lanesPassed = 0; }
    Vec PlaceOn(int side, int lane) const override;

    float x = 0;

private:
    bool IsKey(Vec at) const;
    void MoveTo(float place);
    bool IsAimedAt(const BoxBase& note) const;
    void Shoot(BoxBase& note);

    static constexpr int NONE = -1;
    ShottingGameController& game;
    SteeringFingers fingers;
    float wanted = 0;    // where they lead, which may be past the edge
    int lane = NONE;     // under the sight
    int lanesPassed = 0; // since the last hit
};
