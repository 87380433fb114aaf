/*
 * Moves objects around a resting place while a shared strength runs out, and holds small helpers
 * that start a shake, fire an animator's trigger or destroy an object after a time.
 * ECCameraShakeCaller overwrites the static duration and amount, which the Update() of each
 * ECCameraShake reads and lowers.
 */
#include "stage/scenery/ECCameraShake.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"

COMPONENT(ECCameraShake, Component);
COMPONENT(ECCameraShakeCaller, Component);
COMPONENT(ECCameraShakeProjectile, Component);
COMPONENT(ECdestroyMe, Component);

void ECCameraShake::Describe(Fields& fields) { fields(FIELD(camTransform))(FIELD(decreaseFactor)); }

void ECCameraShake::Wake() {
    // OnEnabled() reads camTransform, so it must be filled by then.
    if (!camTransform) camTransform = object;
}

void ECCameraShake::Update() {
    if (shakeDuration > 0) {
        Matrix direction = Placed({}, Random::Between(0, 360), {1, 1});
        // The offset starts from restPosition, not from the last place, so the shaking can't
        // drift.
        camTransform->at = restPosition + direction * Vec{Random::Between(0, shakeAmount), 0};
        shakeDuration -= Time::dt * decreaseFactor;
    }
    if (shakeAmount > 0) {
        // The amount decides when the shake ends. With 0.08 seconds, an amount of 0.1 and one
        // shaker of factor 1, the offsets stop changing after about 0.08 seconds, and the object
        // returns to rest after about 0.1.
        shakeAmount -= Time::dt * decreaseFactor;
        return;
    }
    shakeDuration = shakeAmount = 0;
    camTransform->at = restPosition;
}

void ECCameraShakeCaller::Describe(Fields& fields) { fields(FIELD(ProjectileShakeDuration))(FIELD(ProjectileShakeAmount)); }

void ECCameraShakeCaller::Start() {
    ECCameraShake::shakeDuration = ProjectileShakeDuration;
    ECCameraShake::shakeAmount = ProjectileShakeAmount;
}

void ECCameraShakeProjectile::Describe(Fields& fields) {
    fields(FIELD(CamerShakeAnimator));
    fields.Command("ShakeCamera", &ECCameraShakeProjectile::ShakeCamera);
}

void ECCameraShakeProjectile::ShakeCamera() { CamerShakeAnimator->SetTrigger("CameraShakeTrigger"); }

void ECdestroyMe::Describe(Fields& fields) { fields(FIELD(deathtimer)); }

void ECdestroyMe::Update() {
    elapsed += Time::dt;
    if (deathtimer <= elapsed) object->Destroy();
}
