#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Colour.h"

// Leaves fading pictures behind a thing that moves: a singer in a wild passage. A puppet leaves all of its parts.
class EchoFX : public Component {
public:
    Ref<SceneObject> subject;
    float timeBtwSpawns = 0, timeExist = 0; // seconds from one to the next, and until each has faded
    Colour colorChange;
    float scaleTarget = -1;              // that each grows or shrinks to; -1: it keeps its size
    Vec relativePositionTarget;          // how far each drifts away
    float timeScale = -1, timeMove = -1; // seconds that these take; -1: as long as it is seen

    void Describe(Fields& fields) override;
    void Update() override;

private:
    void Spawn();
    SceneObjectPool afterimages;
    float sinceSpawn = 0;
};
