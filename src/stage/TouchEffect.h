#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Colour.h"

class Animator;
class Graphic;

// What bursts from a note that was hit perfectly, in the colour of its lane, and goes on while the note is held. Then it returns
// to its pool.
class TouchEffect : public PooledSceneObject {
public:
    Ref<Animator> animator; // of the states "Burst", "Hold" and "HoldEnd"
    std::vector<Ref<Graphic>> parts;
    std::vector<Colour> colorLane;
    float time = 1; // seconds until it has faded

    void Describe(Fields& fields) override;
    void Update() override;
    void Play(int lane);
    void PlayLongStart(); // until the next
    void PlayLongEnd();

private:
    float left = 0; // of its time
    bool isHeld = false;
};
