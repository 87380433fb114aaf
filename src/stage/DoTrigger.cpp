/*
 * Sets off the triggers of a list, or a random choice of them, passing over empty references.
 */
#include "stage/DoTrigger.h"
#include "engine/Random.h"

COMPONENT(DoTrigger, Component);

void TriggerAll(const std::vector<Ref<DoTrigger>>& triggers, int atRandom) {
    for (auto& trigger : atRandom > 0 ? Random::TakeRandom(triggers, atRandom) : triggers)
        if (trigger) trigger->Trigger();
}
