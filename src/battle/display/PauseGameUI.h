#pragma once
#include "engine/Component.h"

// The button in the pause menu that starts the song again.
class PauseGameUI : public Component {
public:
    void Describe(Fields& fields) override;
    void OnBtnReplayClick();
};
