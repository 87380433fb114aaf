/*
 * Turns the battle's shown health into a position in one animation and holds the animator there
 * with speed 0, so the clip works as a gauge.
 */
#include "stage/scenery/HealthBarAnimation.h"
#include "core/GameStatic.h"
#include "engine/draw/Animator.h"
#include "stage/IStageBattle.h"

COMPONENT(HealthBarAnimation, Component);

void HealthBarAnimation::Describe(Fields& fields) {
    fields(FIELD(animator))(FIELD(animationName))(FIELD(runWhenIncrease))(FIELD(runWhenDescrease))(FIELD(isReverse));
}

void HealthBarAnimation::Update() {
    auto battle = GameStatic::Battle<IStageBattle>();
    float value = battle && battle->IsPlaying() ? battle->ShownHealth() : -1;
    if (value < 0 || !animator) return;
    // The first valid health is taken whatever the flags say, as shownValue starts at -1. A drop
    // of 0.0001 or less is ignored.
    if (shownValue < 0 || (value > shownValue && runWhenIncrease) || (value < shownValue - 0.0001f && runWhenDescrease))
        shownValue = value;
    animator->Play(animationName, isReverse ? 1 - shownValue : shownValue);
    animator->speed = 0;
}
