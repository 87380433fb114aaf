#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Colour.h"

class Animator;
class DoTrigger;
class Graphic;

// What bursts from a note that was hit perfectly, in the colour of its lane, and goes on while the note is held. Then it returns
// to its pool.
class TouchEffect : public PooledSceneObject {
public:
    using Triggers = std::vector<Ref<DoTrigger>>; // one for each lane goes off; of eight, the lane's or the fourth after it

    Ref<Animator> particle; // of the state "Burst"
    std::vector<Ref<Graphic>> parts;
    std::vector<Colour> colorLane;
    Triggers listTrigger, listTriggerLongStart, listTriggerLongEnd, listTriggerStop;
    float time = 1; // seconds until it has faded

    void Describe(Fields& fields) override;
    void Update() override;
    void Play(int lane);  // lanes from 4 on are the same four once more
    void PlayLongStart(); // until the next
    void PlayLongEnd();
    void Stop(int lane);

private:
    int lane = 0;
    float left = 0; // of its time
    bool isHeld = false;
};
