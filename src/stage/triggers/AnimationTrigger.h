#pragma once
#include "stage/IBeatTickReceiver.h"
#include "stage/triggers/DoTrigger.h"

class Animator;

// Sets the same trigger on several animators. Triggers with "flash" in their name do nothing if the player wants no flashes.
class AnimationTrigger : public DoTrigger {
public:
    std::vector<Ref<Animator>> animators; // animators without this trigger are skipped
    std::string triggerName;

    void Describe(Fields& fields) override;
    void Start() override;
    void Trigger() override;
};

// Sets its trigger on each beat: for loudspeakers, lamps, whatever else moves with the music.
class AnimationTick : public AnimationTrigger, public IBeatTickReceiver {
public:
    void Tick(int) override { Trigger(); }
};

// Restarts the clips of all its animators, or of some chosen by chance.
class AnimationClipTrigger : public DoTrigger {
public:
    std::vector<Ref<Animator>> animations;
    int numAnimationRandom = 0; // number of animators to choose by chance; 0: all

    void Describe(Fields& fields) override;
    void Trigger() override;
};
