/*
 * Holds three independent ways to move scenery, all in world coordinates. ParallaxBackground adds
 * a share of another object's movement, MovingLoop computes its place from the game clock, and
 * MoveToLane starts a single tween on command.
 */
#include "stage/scenery/SceneryMotion.h"
#include "core/GameStatic.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "stage/IStageBattle.h"

COMPONENT(ParallaxBackground, Component);
COMPONENT(MovingLoop, Component);
COMPONENT(MoveToLane, Component);

void ParallaxBackground::Describe(Fields& fields) {
    fields(FIELD(parallaxEffectMultiplier));
    fields.Command("SetValue", &ParallaxBackground::SetValue);
}

void ParallaxBackground::Follow() {
    auto battle = GameStatic::Battle<IStageBattle>();
    followed = battle ? battle->Background() : nullptr;
    // Starting from the present position keeps the first comparison from seeing a jump.
    if (followed) lastPosition = followed->WorldAt();
}

void ParallaxBackground::LateUpdate() {
    // Tries again on each call until a battle with a background exists.
    if (!followed) return Follow();
    Vec position = followed->WorldAt();
    if (position == lastPosition) return;
    // Only the change since the last call counts, so the object's own placement is kept. If the
    // followed object moves by 2 and the multiplier is -0.25, this adds -0.5.
    object->SetWorldAt(object->WorldAt() + (position - lastPosition) * parallaxEffectMultiplier);
    lastPosition = position;
}

void MovingLoop::Describe(Fields& fields) { fields(FIELD(range))(FIELD(speed)); }
void MovingLoop::OnEnabled() { phase = Random::Between(0, 1); }

void MovingLoop::Update() {
    // The place comes from the clock, not from the last place, so no error builds up. With range
    // 3, x swings between 3 and -3.
    float x = range * float(std::cos(Time::game * speed + phase));
    object->SetWorldAt({x, object->WorldAt().y});
}

void MoveToLane::Describe(Fields& fields) {
    fields(FIELD(timeMove))(FIELD(ease))(FIELD(isMoved));
    fields.Command("MoveToLaneX", &MoveToLane::MoveToLaneX).Command("MoveToTarget", &MoveToLane::MoveToTarget);
}

void MoveToLane::MoveToLaneX(int lane) {
    if (auto battle = GameStatic::Battle<IStageBattle>()) MoveToTarget(battle->Receptor(lane));
}

void MoveToLane::MoveToTarget(Ref<SceneObject> target) {
    Vec from = object->WorldAt(), to = target->WorldAt();
    // An axis that isn't enabled keeps its starting value: with isMoved {1, 0}, a move from (1, 2)
    // towards (4, 5) ends at (4, 2).
    MoveWorldTo(object, {isMoved.x > 0 ? to.x : from.x, isMoved.y > 0 ? to.y : from.y}, timeMove).With(ease);
}
