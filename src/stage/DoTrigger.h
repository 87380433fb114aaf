#pragma once
#include "engine/Component.h"

// Something on the stage that can be set off: by a beat, at a time of the song, by an event of its chart.
class DoTrigger : public Component {
public:
    void Describe(Fields& fields) override { fields.Command("Trigger", &DoTrigger::Trigger); }
    virtual void Trigger() {}
};

void TriggerAll(const std::vector<Ref<DoTrigger>>& triggers, int atRandom = 0); // above 0: only as many, by chance
