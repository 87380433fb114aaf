#pragma once
#include "engine/Component.h"
#include "engine/Tween.h"

// Moves its object as well when the battle's view of the stage moves, so that what is far away seems to stay behind.
class ParallaxBackground : public Component {
public:
    float parallaxEffectMultiplier = 0; // on top of the stage's own way: -1 stays where it is on screen

    void Describe(Fields& fields) override;
    void Start() override { Follow(); }
    void LateUpdate() override;
    void SetValue(float multiplier) { parallaxEffectMultiplier = multiplier; }

private:
    void Follow();
    Ref<SceneObject> followed; // on which the stage stands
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
    float phase = 0; // each is at another place
};

// Glides to where the notes of a lane arrive, or to any other thing.
class MoveToLane : public Component {
public:
    float timeMove = 0; // seconds
    Ease ease = Ease::LINEAR;
    Vec isMoved{1, 0}; // above 0: it goes along this axis

    void Describe(Fields& fields) override;
    void MoveToLaneX(int lane);
    void MoveToTarget(Ref<SceneObject> target);
};
