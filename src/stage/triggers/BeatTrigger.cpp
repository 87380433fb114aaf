/*
 * Registers with the BeatTriggerManager while enabled and compares the counts it is given with
 * three separate intervals. Sections, beats and steps each keep their own last number, so one
 * never holds back another.
 */
#include "stage/triggers/BeatTrigger.h"
#include "stage/triggers/TriggerManagers.h"

COMPONENT(BeatTrigger, Component);

void BeatTrigger::Describe(Fields& fields) {
    fields(FIELD(numSection))(FIELD(numBeat))(FIELD(numStep))(FIELD(OnSectionTrigger))(FIELD(OnBeatTrigger))(
        FIELD(OnStepTrigger));
}

void BeatTrigger::OnEnabled() {
    if (auto& manager = BeatTriggerManager::instance) manager->AddObject(this);
}

void BeatTrigger::OnDisabled() {
    if (auto& manager = BeatTriggerManager::instance) manager->RemoveObject(this);
}

static void Check(int now, int& last, int every, const std::vector<Ref<DoTrigger>>& triggers) {
    // The test against last keeps repeated calls within one beat from firing twice, and number 0
    // never fires. With every = 4, the numbers 4, 8 and 12 do. The zero test must come before the
    // remainder, which would divide by zero.
    if (now <= last || every == 0 || now % every != 0) return;
    last = now;
    TriggerAll(triggers);
}

void BeatTrigger::CheckAndTrigger(int beat, int step, int section) {
    Check(beat, lastBeat, numBeat, OnBeatTrigger);
    Check(step, lastStep, numStep, OnStepTrigger);
    Check(section, lastSection, numSection, OnSectionTrigger);
}
