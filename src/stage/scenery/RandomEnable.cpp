/*
 * Picks one entry of objects at random, hides the others and shows the picked one, at once or
 * after its own delay. Both commands rely on Choose, which leaves the picked object as it is: if
 * it was visible already, it stays so during the delay.
 */
#include "stage/scenery/RandomEnable.h"
#include "core/util/DelayedAction.h"
#include "engine/Random.h"

COMPONENT(RandomEnable, Component);

void RandomEnable::Describe(Fields& fields) {
    fields(FIELD(objects))(FIELD(timeDelays));
    fields.Command("RandomEnableObject", &RandomEnable::RandomEnableObject)
        .Command("RandomEnableObjectDelay", &RandomEnable::RandomEnableObjectDelay);
}

int RandomEnable::Choose() const {
    if (objects.empty()) return -1;
    int chosen = Random::Below(int(objects.size()));
    for (int i = 0; i < int(objects.size()); i++)
        if (i != chosen) SetShown(objects[i], false);
    return chosen;
}

void RandomEnable::RandomEnableObject() {
    if (int chosen = Choose(); chosen >= 0) SetShown(objects[chosen], true);
}

void RandomEnable::RandomEnableObjectDelay() {
    int chosen = Choose();
    if (chosen < 0) return;
    // timeDelays may be shorter than objects: with delays {1, 2}, a third object waits 0 seconds.
    float delay = std::size_t(chosen) < timeDelays.size() ? timeDelays[chosen] : 0;
    StartRoutine(DelayedAction::WaitThenInvoke(delay, [object = objects[chosen]] { SetShown(object, true); }));
}
