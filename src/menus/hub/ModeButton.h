#pragma once
#include "engine/Component.h"

class SomethingWentWrong;
class Text;

// The hub's button for one game mode. Hidden if the mode isn't available, and grey until the story has unlocked it.
class ModeButton : public Component {
public:
    std::string mode; // name of a PlayMode
    Ref<SceneObject> lockIcon;
    Ref<Text> label;
    Ref<SomethingWentWrong> modeWarning; // panel that says which week unlocks the mode

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void ShowIfAvailable();
    void OnLockedClick(); // tells the player what unlocks the mode
};
