/*
 * Freezes an animation at the moment that matches the health, after passing the value on to the
 * bands of the base class.
 */
#include "stage/HealthBarAnimation.h"
#include "engine/draw/Animator.h"

COMPONENT(HealthBarAnimation, GameHealthChangeEventHandler);

void HealthBarAnimation::Describe(Fields& fields) {
    fields(FIELD(animator))(FIELD(animationName))(FIELD(runWhenIncrease))(FIELD(runWhenDescrease))(FIELD(isReverse));
}
void HealthBarAnimation::OnGameValueChange(float value) {
    GameHealthChangeEventHandler::OnGameValueChange(value);
    // shownValue is below 0 until something has been shown, so the first value gets through
    // whatever the two switches say.
    if (!animator || (shownValue >= 0 && !(value > shownValue ? runWhenIncrease : runWhenDescrease))) return;
    shownValue = value;
    animator->Play(animationName, isReverse ? 1 - value : value);
    animator->speed = 0;
}
