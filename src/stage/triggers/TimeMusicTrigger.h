#pragma once
#include "stage/triggers/DoTrigger.h"

class TimeLevelLoadTriggerManager;

// Sets off triggers once, as soon as the song has passed a time.
class TimeMusicTrigger : public Component {
public:
    float timeTrigger = 0; // seconds
    std::vector<Ref<DoTrigger>> listTrigger;
    int numTriggerRandom = 0;                                     // number of triggers to choose by chance; 0: all
    Ref<TimeLevelLoadTriggerManager> timeLevelLoadTriggerManager; // if set, the time since the scene was opened counts, too

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void CheckAndTrigger(double time);
    void SkipAll(float time);               // the trigger doesn't go off any more if its time is before this one
    void DebugCheckAndTrigger(double time); // `time` may also go back, to set off the triggers again

private:
    bool isTriggered = false;
};
