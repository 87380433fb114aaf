#pragma once
#include "stage/triggers/DoTrigger.h"

// Sets off triggers on every so many sections, beats and steps of the song. Moments that a long frame has skipped are left out.
class BeatTrigger : public Component {
public:
    // 4: the triggers go off on every fourth section, beat or step; 1 or -1: on each; 0: never.
    int numSection = 1, numBeat = 1, numStep = 1;
    std::vector<Ref<DoTrigger>> OnSectionTrigger, OnBeatTrigger, OnStepTrigger;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void CheckAndTrigger(int beat, int step, int section);

private:
    int lastSection = 0, lastBeat = 0, lastStep = 0; // numbers of the last section, beat and step that set off triggers
};
