#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"

class Animator;

// Shakes a thing of the stage, or its own object, ever more weakly. All of them shake together.
class ECCameraShake : public Component {
public:
    inline static float shakeDuration = PerRun(shakeDuration, 0), shakeAmount = PerRun(shakeAmount, 0.7f); // seconds, units
    Ref<SceneObject> camTransform;
    float decreaseFactor = 1; // how fast both run out

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override { restPosition = camTransform->at; }
    void Update() override;

private:
    Vec restPosition;
};

// Starts such a shake where it appears: an impact, an explosion.
class ECCameraShakeCaller : public Component {
public:
    float ProjectileShakeDuration = 0.08f, ProjectileShakeAmount = 0.1f;

    void Describe(Fields& fields) override;
    void Start() override;
};

// Shakes by a clip, as drawn.
class ECCameraShakeProjectile : public Component {
public:
    Ref<Animator> CamerShakeAnimator; // with the trigger "CameraShakeTrigger"

    void Describe(Fields& fields) override;
    void ShakeCamera();
};

// Takes its object away after a time: what is left of an impact.
class ECdestroyMe : public Component {
public:
    float deathtimer = 10; // seconds

    void Describe(Fields& fields) override;
    void Update() override;

private:
    float elapsed = 0;
};
