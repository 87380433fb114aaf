#pragma once
#include "engine/Component.h"

// Tells the player, once a run, that what he earns can't be kept.
class UnsavedWarning : public Component {
public:
    void Update() override;

private:
    bool isTold = false;
};
