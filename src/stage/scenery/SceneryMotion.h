#pragma once
#include "engine/Component.h"
#include "engine/Tween.h"

// Moves its object when the view of the stage moves, so that distant things seem to stay behind.
class ParallaxBackground : public Component {
public:
    float parallaxEffectMultiplier = 0; // share of the stage's movement to add; 0: moves with the stage; -1: stays on the screen

    void Describe(Fields& fields) override;
    void Start() override { Follow(); }
    void LateUpdate() override;
    void SetValue(float multiplier) { parallaxEffectMultiplier = multiplier; }

private:
    void Follow();
    Ref<SceneObject> followed; // the parent of the stage
    Vec lastPosition;
};

// Passes to and fro across the screen, slower towards the ends: a cloud, a tram, a boat.
class MovingLoop : public Component {
public:
    float range = 3; // units to either side of the middle
    float speed = 2; // one way takes pi / speed seconds

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void Update() override;

private:
    float phase = 0; // random, so that objects don't move alike
};

// Moves its object to where the notes of a lane arrive, or to another object.
class MoveToLane : public Component {
public:
    float timeMove = 0; // seconds
    Ease ease = Ease::LINEAR;
    Vec isMoved{1, 0}; // above 0: moves along this axis

    void Describe(Fields& fields) override;
    void MoveToLaneX(int lane);
    void MoveToTarget(Ref<SceneObject> target);
};
