#pragma once
#include "engine/draw/Graphic.h"

struct Sprite;

// A road between two stops of the road map, with lamps along it. They are lit as far as the player may go.
class ChallengeRoad : public Graphic { // `colour` is that of the unlit road
public:
    Asset<Sprite> stone, glow; // white discs that road and lamps are made of
    Colour edge, litGround, lamp, darkLamp;
    float width = 36; // units
    float lit = 0;    // part of the road that is lit, from its start; 0 to 1

    void Lead(const std::vector<Vec>& points); // lays the road from stop to stop through these local positions
    Vec PlaceAt(float part) const;             // part: 0 at the start, 1 at the end

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    Rect LocalBounds() const override { return bounds; }

private:
    std::vector<Vec> steps; // closely spaced points along the middle of the road
    Rect bounds;
};
