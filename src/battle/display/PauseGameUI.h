#pragma once
#include "engine/Component.h"

// On the pause menu: its way back to the start of the song.
class PauseGameUI : public Component {
public:
    void Describe(Fields& fields) override;
    void OnBtnReplayClick();
};
