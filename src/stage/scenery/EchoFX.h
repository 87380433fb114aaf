#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Colour.h"

// Leaves fading afterimages behind a moving object and its parts, such as a singer in a wild passage.
class EchoFX : public Component {
public:
    Ref<SceneObject> subject;
    float timeBtwSpawns = 0, timeExist = 0; // seconds between two afterimages; seconds until an afterimage has faded
    Colour colorChange;
    float scaleTarget = -1;     // scale to which an afterimage grows or shrinks; -1: no change
    Vec relativePositionTarget; // how far an afterimage drifts away
    // Seconds for the change of scale, and for the drift; -1: as long as the afterimage is visible.
    float timeScale = -1, timeMove = -1;

    void Describe(Fields& fields) override;
    void Update() override;

private:
    void Spawn();
    SceneObjectPool afterimages;
    float sinceSpawn = 0;
};
