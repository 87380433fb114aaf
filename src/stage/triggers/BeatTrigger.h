#pragma once
#include "stage/triggers/DoTrigger.h"

// Sets off triggers on every so many sections, beats and steps of the song. Moments that a long frame has skipped are left out.
class BeatTrigger : public Component {
public:
    int numSection = 1, numBeat = 1, numStep = 1; // sets off triggers on every so many; -1: on each one; 0: never
    std::vector<Ref<DoTrigger>> OnSectionTrigger, OnBeatTrigger, OnStepTrigger;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void CheckAndTrigger(int beat, int step, int section);

private:
    int lastSection = 0, lastBeat = 0, lastStep = 0; // the last ones that set off triggers
};
