#pragma once
#include "stage/triggers/DoTrigger.h"

class Animator;

// Sets the same trigger on several animators. Triggers with "flash" in their name do nothing while the player wants no flashing
// lights.
class AnimationTrigger : public DoTrigger {
public:
    std::vector<Ref<Animator>> animators; // animators without this trigger are skipped
    std::string triggerName;

    void Describe(Fields& fields) override;
    void Start() override;
    void Trigger() override;
};

// Restarts the clips of all its animators, or of some chosen by chance.
class AnimationClipTrigger : public DoTrigger {
public:
    std::vector<Ref<Animator>> animations;
    int numAnimationRandom = 0; // number to choose by chance; 0: all

    void Describe(Fields& fields) override;
    void Trigger() override;
};
