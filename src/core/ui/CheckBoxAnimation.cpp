/*
 * Init and Toggle set isEnable, and ShowState then hides the object of the other state and
 * activates the one that fits.
 */
#include "core/ui/CheckBoxAnimation.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"

COMPONENT(CheckBoxAnimation, Component);

void CheckBoxAnimation::Describe(Fields& fields) {
    fields(FIELD(enable))(FIELD(disable))(FIELD(isEnable));
    fields.Command("Toggle", &CheckBoxAnimation::Toggle);
}

void CheckBoxAnimation::Init(bool isOn) {
    isEnable = isOn;
    ShowState(false);
}

void CheckBoxAnimation::Toggle() {
    isEnable = !isEnable;
    ShowState(Time::scale > 0);
}

void CheckBoxAnimation::ShowState(bool animate) {
    SetShown(isEnable ? disable : enable, false);
    Animator& shown = *(isEnable ? enable : disable);
    shown.object->SetActive(true);
    // 0 starts the clip at its beginning; 1 jumps to its end, where the finished state is seen.
    shown.Play(shown.State(), animate ? 0 : 1);
}
