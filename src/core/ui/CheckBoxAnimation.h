#pragma once
#include "engine/Component.h"

class Animator;

// A check box. Each of its two states is an object that plays a clip when it appears.
class CheckBoxAnimation : public Component {
public:
    Ref<Animator> enable, disable;
    bool isEnable = true;

    void Describe(Fields& fields) override;
    void OnEnabled() override { ShowState(false); }
    void Init(bool isOn); // without animation
    void Toggle();        // without animation while the game is paused

private:
    void ShowState(bool animate);
};
