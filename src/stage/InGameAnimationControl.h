#pragma once
#include "engine/Component.h"

// On a short scene that a stage shows before or after its song. One without it may be skipped.
class InGameAnimationControl : public Component {
public:
    bool canIgnore = true; // the player may skip it
    bool isPlayed = false; // or skipped

    void Describe(Fields& fields) override { fields(FIELD(canIgnore)); }
};
