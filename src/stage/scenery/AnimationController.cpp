/*
 * Plays a clip on an animator, either by name or picked at random from a list; Wake() has to find
 * the animator before either command can work.
 */
#include "stage/scenery/AnimationController.h"
#include "engine/Random.h"
#include "engine/draw/Animator.h"

COMPONENT(AnimationController, Component);

void AnimationController::Describe(Fields& fields) {
    fields(FIELD(animationClips));
    fields.Command("PlayAnimation", &AnimationController::PlayAnimation)
        .Command("PlayRandomAnimation", &AnimationController::PlayRandomAnimation);
}

void AnimationController::Wake() { animator = Get<Animator>(); }
void AnimationController::PlayAnimation(std::string clip) { animator->Play(clip); }

void AnimationController::PlayRandomAnimation() {
    // With three clips the index is 0, 1 or 2; with none, nothing is played.
    if (!animationClips.empty()) PlayAnimation(animationClips[Random::Below(int(animationClips.size()))]);
}
