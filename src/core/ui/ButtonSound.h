#pragma once
#include "engine/Component.h"

enum class ButtonSoundType : int { se_bt, se_bt_ok, se_bt_cancel }; // the members bear the names of sounds

// Plays a sound when the button on its object is clicked.
class ButtonSound : public Component {
public:
    ButtonSoundType buttonType = ButtonSoundType::se_bt;

    void Describe(Fields& fields) override;
    void Start() override;
    void PlayClickSound();
};
