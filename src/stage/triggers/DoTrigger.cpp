/*
 * Sets off a list of triggers in order, skipping empty references.
 */
#include "stage/triggers/DoTrigger.h"

COMPONENT(DoTrigger, Component);

void TriggerAll(const std::vector<Ref<DoTrigger>>& triggers) {
    for (auto& trigger : triggers)
        if (trigger) trigger->Trigger();
}
