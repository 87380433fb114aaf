#pragma once
#include "stage/GameValueChangeEventHandler.h"

class Animator;

// Shows the player's health as a moment of an animation: a sinking sun, a filling glass.
class HealthBarAnimation : public GameHealthChangeEventHandler {
public:
    Ref<Animator> animator;
    std::string animationName;
    bool runWhenIncrease = true, runWhenDescrease = true; // else it stays as it is then
    bool isReverse = false;                               // full health is its start

    void Describe(Fields& fields) override;
    void OnGameValueChange(float value) override;

private:
    float shownValue = -1;
};
