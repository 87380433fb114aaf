#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"

class ConsentSdk;

// The step between the start of the game and its first ad: the player is asked for his consent where that is needed, then the ads
// start. If he can't be asked they start all the same, and leave his data alone; without his answer they don't.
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
    bool mayUseData = true; // where nobody has to be asked
};
