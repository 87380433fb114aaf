#pragma once
#include "engine/Component.h"

// Changes the stage in the middle of its song, for songs that lead through several. There is nothing to change yet.
class AllModLoader : public Component {
public:
    bool isLoadMapDone = true;
    void SetCurrentMap() {} // puts the first stage in place
};
