#pragma once
#include "engine/Component.h"

enum class ButtonSoundType : int { se_bt, se_bt_ok, se_bt_cancel }; // the sounds are called the same

// Gives a plain button its click.
class ButtonSound : public Component {
public:
    ButtonSoundType buttonType = ButtonSoundType::se_bt;

    void Describe(Fields& fields) override;
    void Start() override;
    void PlayClickSound();
};
