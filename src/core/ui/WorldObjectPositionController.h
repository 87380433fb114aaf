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

// Keeps something on the stage at an edge or a corner of what the camera "MapCamera" sees. At an edge, only the distance from
// that edge is set.
class WorldObjectPositionController : public Component {
public:
    ScreenAnchor anchor = ScreenAnchor::MIDDLE_CENTER; // MIDDLE_CENTER: the object isn't moved
    Vec offsetPosition;                                // distance from the edge to the left and downwards, in units of the stage

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnUpdatePosition(); // call after the camera or the screen has changed

private:
    Vec startPosition; // the object's place in the scene's file
};
