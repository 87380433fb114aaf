#pragma once
#include "core/Singleton.h"
#include "songs/delivery/ResourceLoaders.h"

// Has what the player has chosen for his battles read before the first of them, so that they open as fast as without.
class CustomObjectCacheManager : public Singleton<CustomObjectCacheManager> {
public:
    void PreloadAll();

private:
    Routine Preload();

    std::vector<LoadedObjectResult> held; // so that downloaded ones stay open
    RoutineHandle loading;
};
