#pragma once
#include "stage/triggers/DoTrigger.h"

class TimeLevelLoadTriggerManager;

// Sets off others once, as soon as the song has passed a time.
class TimeMusicTrigger : public Component {
public:
    float timeTrigger = 0; // seconds
    std::vector<Ref<DoTrigger>> listTrigger;
    int numTriggerRandom = 0;                                     // as many of them by chance; 0: all
    Ref<TimeLevelLoadTriggerManager> timeLevelLoadTriggerManager; // where the time since the scene was opened counts as well

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void CheckAndTrigger(double time);
    void SkipAll(float time);               // what is past by then no longer comes
    void DebugCheckAndTrigger(double time); // may also go back, and then sets them off again

private:
    bool isTriggered = false;
};
