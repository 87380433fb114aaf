#pragma once
#include "engine/Component.h"

enum class ScreenAnchor : int {
    TOP_LEFT,
    TOP_CENTER,
    TOP_RIGHT,
    MIDDLE_LEFT,
    MIDDLE_CENTER,
    MIDDLE_RIGHT,
    BOTTOM_LEFT,
    BOTTOM_CENTER,
    BOTTOM_RIGHT
};

// Keeps something on the stage at an edge or a corner of what the camera "MapCamera" sees. Along an edge it stays where it was
// made.
class WorldObjectPositionController : public Component {
public:
    ScreenAnchor anchor = ScreenAnchor::MIDDLE_CENTER; // in the centre it isn't moved
    Vec offsetPosition;                                // in units of the stage, to the left and downwards

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnUpdatePosition(); // after the camera or the screen has changed

private:
    Vec startPosition;
};
