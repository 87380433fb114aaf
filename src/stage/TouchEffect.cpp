/*
 * Colours a pooled hit effect by lane and returns it to its pool when its time is up.
 */
#include "stage/TouchEffect.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Graphic.h"

COMPONENT(TouchEffect, PooledSceneObject);

void TouchEffect::Describe(Fields& fields) { fields(FIELD(animator))(FIELD(parts))(FIELD(colorLane))(FIELD(time)); }

void TouchEffect::Play(int lane) {
    // Lanes repeat after four, so lane 5 takes colour 1; at() throws if colorLane is too short.
    for (auto& part : parts) part->colour = colorLane.at(std::size_t(lane & 3));
    left = time;
    isHeld = false;
}
void TouchEffect::PlayLongStart() {
    isHeld = true;
    animator->Play("Hold");
}
void TouchEffect::PlayLongEnd() {
    isHeld = false;
    left = time;
    animator->Play("HoldEnd");
}
void TouchEffect::Update() {
    // While held, `left` is not even counted down.
    if (!isHeld && (left -= Time::dt) <= 0) pool->Release(object, false);
}
