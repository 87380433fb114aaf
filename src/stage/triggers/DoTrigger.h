#pragma once
#include "engine/Component.h"
#include "engine/Random.h"

// Something on the stage that can be set off: by a beat, at a time of the song, by an event of its chart.
class DoTrigger : public Component {
public:
    void Describe(Fields& fields) override { fields.Command("Trigger", &DoTrigger::Trigger); }
    virtual void Trigger() {}
};

// All of the list, or only `atRandom` of them, chosen by chance, if that is above 0. Lowers `atRandom` to the length of the list.
template <class T> std::vector<T> Chosen(const std::vector<T>& all, int& atRandom) {
    if (atRandom < 1) return all;
    atRandom = std::min(atRandom, int(all.size()));
    return Random::TakeRandom(all, atRandom);
}
void TriggerAll(const std::vector<Ref<DoTrigger>>& triggers);
