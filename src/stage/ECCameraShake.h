#pragma once
#include "engine/Component.h"

// Shakes a thing of the stage, or its own object, ever more weakly. All of them shake together.
class ECCameraShake : public Component {
public:
    inline static float shakeDuration = 0, shakeAmount = 0; // seconds, units
    Ref<SceneObject> camTransform;
    float decreaseFactor = 1; // how fast both run out

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void Update() override;

private:
    SceneObject& Thing() const { return camTransform ? *camTransform : *object; }
    Vec restPosition;
};

// Starts such a shake where it appears: an impact, an explosion.
class ECCameraShakeCaller : public Component {
public:
    float ProjectileShakeDuration = 0.08f, ProjectileShakeAmount = 0.1f;

    void Describe(Fields& fields) override;
    void Start() override;
};
