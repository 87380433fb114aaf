#pragma once
#include "engine/Component.h"

class Animator;

// Shows the player's health as a moment of an animation: a sinking sun, a filling glass.
class HealthBarAnimation : public Component {
public:
    Ref<Animator> animator;
    std::string animationName;
    bool runWhenIncrease = true, runWhenDescrease = true; // else it stays as it is then
    bool isReverse = false;                               // full health is its start

    void Describe(Fields& fields) override;
    void Update() override;

private:
    float shownValue = -1;
};
