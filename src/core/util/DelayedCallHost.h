#pragma once
#include "core/Singleton.h"

// Runs routines that must outlive the object that asked for them: Instance()->StartRoutine(...).
class DelayedCallHost : public SceneSingleton<DelayedCallHost> {};
