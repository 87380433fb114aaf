#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"

class ConsentSdk;

// Starts the ads, after asking for the player's consent where that is needed. Without an answer there are no ads. If the question
// can't be shown, ads start without using the player's data.
class ContextScreenManager : public Component {
public:
    inline static Ref<ContextScreenManager> ins;
    inline static std::shared_ptr<ConsentSdk> sdk = PerRun(sdk);

    void Init();                               // starts the ads; only the first call in a run counts
    bool IsAsking() const { return isAsking; } // the question is on the screen
    void Wake() override { ins = this; }

private:
    RoutineOf<bool> AskForConsent(); // asks only where that is needed; false: ads must not start
    Routine InitAds();
    bool isInitialised = false, isAsking = false;
    bool mayUseData = true; // ads may use the player's data, because they have allowed it or because no consent is needed
};
