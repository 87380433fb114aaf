#pragma once
#include "stage/triggers/DoTrigger.h"

// Sets off others on every so many sections, beats and steps of the song, from the first of them on. What a long frame has
// passed over is left out.
class BeatTrigger : public Component {
public:
    int numSection = 1, numBeat = 1, numStep = 1; // -1 is each one too, 0 none
    std::vector<Ref<DoTrigger>> OnSectionTrigger, OnBeatTrigger, OnStepTrigger;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void CheckAndTrigger(int beat, int step, int section);

private:
    int lastSection = 0, lastBeat = 0, lastStep = 0; // that set them off
};
