#pragma once
#include "engine/Component.h"

class AudioClip;
class Button;

// What every button of the game does when it is clicked: a sound, a knock, and its action. Without a button on its object it
// waits for somebody else's call of HandleClick.
class ButtonController : public Component {
public:
    Event<> onClickEvent; // the action
    Asset<AudioClip> sound;
    std::string soundName = "clickText"; // where no sound is set; empty: silent
    bool isVibrate = false;

    void Describe(Fields& fields) override;
    void Start() override;
    void HandleClick();
};
