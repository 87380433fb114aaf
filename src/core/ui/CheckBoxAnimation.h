#pragma once
#include "engine/Component.h"

class Animator;

// Shows whether something is on. Each of the two states is an object that plays its clip as it appears.
class CheckBoxAnimation : public Component {
public:
    Ref<Animator> enable, disable;
    bool isEnable = true;

    void Describe(Fields& fields) override;
    void OnEnabled() override { ShowState(false); }
    void Init(bool isOn); // at once
    void Toggle();        // at once while the game stands still

private:
    void ShowState(bool animate);
};
