#pragma once
#include "core/Singleton.h"
#include "engine/Callback.h"

// Runs routines that must outlive the object that asked for them: Instance()->Run(...).
class DelayedCallHost : public SceneSingleton<DelayedCallHost> {
public:
    void PlayAfterTime(float seconds, Callback action); // of game time
};
