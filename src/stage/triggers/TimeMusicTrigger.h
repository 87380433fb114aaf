#pragma once
#include "stage/triggers/DoTrigger.h"

class TimeLevelLoadTriggerManager;

// Sets off triggers once, as soon as the song has passed a time.
class TimeMusicTrigger : public Component {
public:
    float timeTrigger = 0; // seconds of the song
    std::vector<Ref<DoTrigger>> listTrigger;
    int numTriggerRandom = 0; // number of triggers to choose by chance; 0: all
    // If set, the time since the scene was opened sets off triggers, too.
    Ref<TimeLevelLoadTriggerManager> timeLevelLoadTriggerManager;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void CheckAndTrigger(double time);
    void SkipAll(float time);               // triggers whose time is before `time` don't go off any more
    void DebugCheckAndTrigger(double time); // like CheckAndTrigger, but earlier times let the triggers go off again

private:
    bool isTriggered = false;
};
