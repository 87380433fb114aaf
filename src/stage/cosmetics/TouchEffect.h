#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Colour.h"

class Animator;
class DoTrigger;
class Graphic;

// The burst from a note that was hit perfectly, in the colour of its lane. A held note keeps the burst alive.
class TouchEffect : public PooledSceneObject {
public:
    // A trigger for each lane. With eight triggers, each lane has two, of which one goes off by chance.
    using Triggers = std::vector<Ref<DoTrigger>>;

    Ref<Animator> particle; // has the state "Burst"
    std::vector<Ref<Graphic>> parts;
    std::vector<Colour> colorLane;
    Triggers listTrigger, listTriggerLongStart, listTriggerLongEnd, listTriggerStop;
    float time = 1; // seconds until the burst has faded

    void Describe(Fields& fields) override;
    void Update() override;
    void Play(int lane);  // lanes 4 to 7 look like 0 to 3
    void PlayLongStart(); // the burst lasts until PlayLongEnd()
    void PlayLongEnd();
    void Stop(int lane);

private:
    int lane = 0;
    float secondsLeft = 0;
    bool isHeld = false;
};
