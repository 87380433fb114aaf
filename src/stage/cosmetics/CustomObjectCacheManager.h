#pragma once
#include "core/Singleton.h"
#include "songs/delivery/ResourceLoaders.h"

// Loads the singers and looks that the player has chosen before the first battle, so that battles open without a delay.
class CustomObjectCacheManager : public Singleton<CustomObjectCacheManager> {
public:
    void PreloadAll();

private:
    Routine Preload();

    std::vector<LoadedObjectResult> held; // keeps downloaded bundles open
    RoutineHandle loading;
};
