#pragma once
#include "engine/Component.h"

// Warns the player, once a run, if their progress can't be saved.
class UnsavedWarning : public Component {
public:
    void Update() override;

private:
    bool isTold = false;
};
