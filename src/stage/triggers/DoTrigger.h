#pragma once
#include "engine/Component.h"
#include "engine/Random.h"

// Something on the stage that can be set off: by a beat, at a time of the song, by an event of its chart.
class DoTrigger : public Component {
public:
    void Describe(Fields& fields) override { fields.Command("Trigger", &DoTrigger::Trigger); }
    virtual void Trigger() {}
};

// Chooses `count` items of a list by chance, or all if `count` is below 1. Lowers `count` to the length of the list.
template <class T> std::vector<T> Chosen(const std::vector<T>& all, int& count) {
    if (count < 1) return all;
    count = std::min(count, int(all.size()));
    return Random::TakeRandom(all, count);
}

void TriggerAll(const std::vector<Ref<DoTrigger>>& triggers);
