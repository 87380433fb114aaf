/*
 * Plays a pooled burst for one lane and gives it back to its pool when its time is up. Play sets
 * the lane, the colour and the countdown that the later calls build on, so it has to come first. A
 * held note stops the countdown between PlayLongStart and PlayLongEnd.
 */
#include "stage/cosmetics/TouchEffect.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "stage/triggers/DoTrigger.h"

COMPONENT(TouchEffect, PooledSceneObject);

void TouchEffect::Describe(Fields& fields) {
    fields(FIELD(particle))(FIELD(parts))(FIELD(colorLane))(FIELD(listTrigger))(FIELD(listTriggerLongStart))(
        FIELD(listTriggerLongEnd))(FIELD(listTriggerStop))(FIELD(time));
}

static void TriggerOne(const TouchEffect::Triggers& triggers, int lane) {
    // With eight triggers, lane 2 sets off number 2 or number 6. With another number of triggers,
    // the lane is the index itself, and a missing or empty entry does nothing.
    std::size_t i = std::size_t(lane + (triggers.size() == 8 ? 4 * Random::Below(2) : 0));
    if (i < triggers.size() && triggers[i]) triggers[i]->Trigger();
}

void TouchEffect::Play(int on) {
    // Keeps the lowest two bits, so 6 becomes lane 2.
    lane = on & 3;
    secondsLeft = time;
    isHeld = false;
    if (std::size_t(lane) < colorLane.size())
        for (auto& part : parts) part->colour = colorLane[lane];
    for (auto& part : parts) // the picture stays upright when the effect is mirrored
        if (auto* picture = part->Get<SpriteRenderer>()) picture->flipY = object->scale.y < 0;
    if (particle) particle->Play("Burst");
    TriggerOne(listTrigger, lane);
}

void TouchEffect::PlayLongStart() {
    isHeld = true;
    TriggerOne(listTriggerLongStart, lane);
}

void TouchEffect::PlayLongEnd() {
    isHeld = false;
    // The countdown starts again in full, so the burst fades after the release however long the
    // note was held.
    secondsLeft = time;
    TriggerOne(listTriggerLongEnd, lane);
}

void TouchEffect::Stop(int on) {
    if (std::size_t(on) < listTriggerStop.size() && listTriggerStop[on]) listTriggerStop[on]->Trigger();
}

void TouchEffect::Update() {
    // While the note is held, the first condition ends the test early and no time is taken off.
    if (!isHeld && (secondsLeft -= Time::dt) <= 0 && pool) pool->Release(object, false);
}
