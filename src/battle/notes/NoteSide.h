#pragma once
#include "engine/Component.h"
#include <array>

class TapAreaController;

// One way in which notes travel towards a row of receptors. A battle has one; two players on one screen have two.
struct NoteSide {
    float direction = -1; // -1: notes fall, 1: they rise
    Ref<TapAreaController> row;
    Ref<SceneObject> container;                // of the notes
    std::vector<Ref<SceneObject>> spawnPoints; // by lane

    // Worked out from these once a frame.
    float lineY = 0;
    std::vector<float> laneX;
    float farEnd = 0, wayOut = 0; // units before the line where notes come on screen, and past it where they leave play

    void Measure(float top, float bottom);
    int LaneAt(float x) const;    // the nearest one; -1 where there is none
    float DistanceMoving() const; // units that a note travels to the line
};
