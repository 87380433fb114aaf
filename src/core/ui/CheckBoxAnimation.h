#pragma once
#include "engine/Component.h"

class Animator;

// A check box. On and off are two objects, and each plays a clip when it appears.
class CheckBoxAnimation : public Component {
public:
    Ref<Animator> enable, disable; // the objects for on and off
    bool isEnable = true;

    void Describe(Fields& fields) override;
    void OnEnabled() override { ShowState(false); }
    void Init(bool isOn); // shows a state at once, without its clip
    void Toggle();        // changes the state; the clip plays unless the game is paused

private:
    void ShowState(bool animate);
};
