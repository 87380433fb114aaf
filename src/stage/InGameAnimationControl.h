#pragma once
#include "engine/Component.h"

// Stands on a short scene that a stage shows before or after its song. Scenes without this can always be skipped.
class InGameAnimationControl : public Component {
public:
    bool canIgnore = true; // the player may skip the scene
    bool isPlayed = false; // played to the end, or skipped

    void Describe(Fields& fields) override { fields(FIELD(canIgnore)); }
};
