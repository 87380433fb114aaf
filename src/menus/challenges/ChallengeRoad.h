#pragma once
#include "engine/draw/Graphic.h"

struct Sprite;

// A road between two stops of the road map, with lamps along it. They shine as far as the player may go.
class ChallengeRoad : public Graphic { // its colour is that of the ground
public:
    Asset<Sprite> stone, glow; // a white round each: what all of it is made of
    Colour edge, litGround, lamp, darkLamp;
    float width = 36;
    float lit = 0; // 0 to 1 of its length

    void Lead(const std::vector<Vec>& points); // in the units of its object, from one stop to the other
    Vec PlaceAt(float part) const;             // 0 to 1 of its length

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    Rect LocalBounds() const override { return bounds; }

private:
    std::vector<Vec> steps; // close to one another, along its middle
    Rect bounds;
};
