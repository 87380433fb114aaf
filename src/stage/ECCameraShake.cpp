/*
 * Moves a thing at random around its resting place while two shared values run down; a caller
 * starts a shake by setting both.
 */
#include "stage/ECCameraShake.h"
#include "engine/Random.h"
#include "engine/Time.h"

COMPONENT(ECCameraShake, Component);
COMPONENT(ECCameraShakeCaller, Component);

void ECCameraShake::Describe(Fields& fields) { fields(FIELD(camTransform))(FIELD(decreaseFactor)); }
void ECCameraShake::OnEnabled() { restPosition = Thing().at; }
void ECCameraShake::Update() {
    if (shakeAmount <= 0) return;
    // The offset starts from the rest position, not from the last one, so the shifts don't add up.
    if (shakeDuration > 0) Thing().at = restPosition + Vec{Random::Between(-1, 1), Random::Between(-1, 1)} * shakeAmount;
    shakeDuration -= Time::dt * decreaseFactor;
    shakeAmount -= Time::dt * decreaseFactor;
    if (shakeAmount <= 0) Thing().at = restPosition;
}

void ECCameraShakeCaller::Describe(Fields& fields) { fields(FIELD(ProjectileShakeDuration))(FIELD(ProjectileShakeAmount)); }
void ECCameraShakeCaller::Start() {
    // Replaces a shake that is still running, even a stronger one.
    ECCameraShake::shakeDuration = ProjectileShakeDuration;
    ECCameraShake::shakeAmount = ProjectileShakeAmount;
}
