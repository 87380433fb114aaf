#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"

class Animator;

// Shakes an object of the stage, or its own, ever more weakly. All objects with this component shake together.
class ECCameraShake : public Component {
public:
    inline static float shakeDuration = PerRun(shakeDuration, 0); // seconds for which the objects go on shaking
    inline static float shakeAmount = PerRun(shakeAmount, 0.7f);  // units by which the objects are moved at most
    Ref<SceneObject> camTransform;
    float decreaseFactor = 1; // how fast the time and the strength run out

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override { restPosition = camTransform->at; }
    void Update() override;

private:
    Vec restPosition;
};

// Starts an ECCameraShake when it appears, as at an impact or an explosion.
class ECCameraShakeCaller : public Component {
public:
    float ProjectileShakeDuration = 0.08f, ProjectileShakeAmount = 0.1f;

    void Describe(Fields& fields) override;
    void Start() override;
};

// Shakes the camera with an animation clip.
class ECCameraShakeProjectile : public Component {
public:
    Ref<Animator> CamerShakeAnimator; // has the trigger "CameraShakeTrigger"

    void Describe(Fields& fields) override;
    void ShakeCamera();
};

// Destroys its object after a time, such as the remains of an impact.
class ECdestroyMe : public Component {
public:
    float deathtimer = 10; // seconds

    void Describe(Fields& fields) override;
    void Update() override;

private:
    float elapsed = 0;
};
