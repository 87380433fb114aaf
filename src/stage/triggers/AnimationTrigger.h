#pragma once
#include "stage/triggers/DoTrigger.h"

class Animator;

// Sets the same trigger on several animators. One called "...flash..." rests while the player wants no flashing lights.
class AnimationTrigger : public DoTrigger {
public:
    std::vector<Ref<Animator>> animators; // those without such a trigger are left out
    std::string triggerName;

    void Describe(Fields& fields) override;
    void Start() override;
    void Trigger() override;
};

// Starts each animator's clip anew, or those of some by chance.
class AnimationClipTrigger : public DoTrigger {
public:
    std::vector<Ref<Animator>> animations;
    int numAnimationRandom = 0; // as many of them; 0: all

    void Describe(Fields& fields) override;
    void Trigger() override;
};
