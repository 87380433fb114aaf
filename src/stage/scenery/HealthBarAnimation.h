#pragma once
#include "engine/Component.h"

class Animator;

// Shows the player's health as a moment of an animation: a sinking sun, a filling glass.
class HealthBarAnimation : public Component {
public:
    Ref<Animator> animator;
    std::string animationName;
    bool runWhenIncrease = true;  // the picture follows rising health
    bool runWhenDescrease = true; // the picture follows sinking health
    bool isReverse = false;       // full health shows the start of the animation

    void Describe(Fields& fields) override;
    void Update() override;

private:
    float shownValue = -1; // the health that is shown, 0 to 1; -1: none yet
};
