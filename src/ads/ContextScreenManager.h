#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"

class ConsentSdk;

// Starts the ads, after asking for the player's consent where that is needed. If asking fails, the ads start without using the
// player's data. If the player doesn't answer, there are no ads.
class ContextScreenManager : public Component {
public:
    inline static Ref<ContextScreenManager> ins;
    inline static std::shared_ptr<ConsentSdk> sdk = PerRun(sdk);

    void Init();                               // once a run; later calls do nothing
    bool IsAsking() const { return isAsking; } // the question is on the screen
    void Wake() override { ins = this; }

private:
    RoutineOf<bool> MayStartAds();
    Routine InitAds();
    bool isAsked = false, isAsking = false;
    bool mayUseData = true; // also true where no consent is needed
};
