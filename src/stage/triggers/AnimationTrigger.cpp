/*
 * Passes stage triggers on to animators. AnimationTrigger and AnimationTick set a named parameter,
 * while AnimationClipTrigger plays the animators' own state again.
 */
#include "stage/triggers/AnimationTrigger.h"
#include "core/SettingController.h"
#include "engine/Log.h"
#include "engine/draw/Animator.h"

COMPONENT(AnimationTrigger, DoTrigger);
COMPONENT(AnimationTick, AnimationTrigger, IBeatTickReceiver);
COMPONENT(AnimationClipTrigger, DoTrigger);

void AnimationTrigger::Describe(Fields& fields) { fields(FIELD(animators))(FIELD(triggerName)); }

void AnimationTrigger::Start() {
    auto isFit = [this](auto& animator) { return animator && animator->HasParameter(triggerName); };
    // It is enough that one animator fits. An empty list is accepted without a message.
    if (!animators.empty() && std::ranges::none_of(animators, isFit))
        LogError(Where(), ": none of its animators has the trigger \"", triggerName, "\"");
}

void AnimationTrigger::Trigger() {
    // The setting is read at each trigger, so a change counts from the next one on. Case matters:
    // "flashRed" is held back, "Flash" isn't.
    if (triggerName.find("flash") != std::string::npos && !SettingController::isFlashLightEnable()) return;
    for (auto& animator : animators)
        if (animator && animator->HasParameter(triggerName)) animator->SetTrigger(triggerName);
}

void AnimationClipTrigger::Describe(Fields& fields) { fields(FIELD(animations))(FIELD(numAnimationRandom)); }

void AnimationClipTrigger::Trigger() {
    // The choice is drawn anew each time. Chosen also lowers numAnimationRandom itself: 5 becomes
    // 3 for a list of three.
    for (auto& animator : Chosen(animations, numAnimationRandom))
        if (animator) animator->Play(animator->State());
}
