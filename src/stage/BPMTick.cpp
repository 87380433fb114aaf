/*
 * Adds up the frame times, announces new beats to the receivers and keeps step, beat and section
 * up to date. Beats are announced by elapsedTime, while the three counters follow
 * GetCurrentTimePlay(), which a derived clock may replace.
 */
#include "stage/BPMTick.h"
#include "engine/Time.h"

COMPONENT(BPMTick, Component);

void BPMTick::Describe(Fields& fields) { fields(FIELD(bpm)); }

void BPMTick::Update() {
    elapsedTime += Time::dt;
    // At 120 bpm, 1.1 seconds give step 8, so beat 2, and beatIndex becomes 3. After a long frame
    // the beats in between are passed over with a single tick.
    if (GetStepAtTime(elapsedTime) / 4 >= beatIndex) {
        beatIndex = GetStepAtTime(elapsedTime) / 4 + 1;
        NotifyTick();
    }
    UpdateStepBeatSection();
}

void BPMTick::Add(SceneObject* receiver) {
    // Keeps a receiver that is added again from being ticked twice per beat.
    Remove(receiver);
    if (receiver && receiver->Get<IBeatTickReceiver>()) listTick.push_back(receiver);
}

void BPMTick::Remove(SceneObject* receiver) {
    std::erase_if(listTick, [receiver](auto& known) { return !known || known == receiver; });
}

void BPMTick::NotifyTick() {
    announced = beatIndex - 1;
    for (std::size_t i = 0; i < listTick.size(); i++) // a receiver may add another one
        if (SceneObject* receiver = listTick[i].Get(); receiver && receiver->IsActiveInScene())
            receiver->Get<IBeatTickReceiver>()->Tick(bpm);
}

void BPMTick::UpdateStepBeatSection() {
    currentStep = GetStepAtTime(GetCurrentTimePlay());
    currentBeat = currentStep / 4;
    currentSection = currentBeat / 4;
}
