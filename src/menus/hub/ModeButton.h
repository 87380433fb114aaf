#pragma once
#include "engine/Component.h"

class SomethingWentWrong;
class Text;

// The hub's button for one way to play. It is only there when that can be played, and grey until the story has come far enough.
class ModeButton : public Component {
public:
    std::string mode; // its name among HubModes
    Ref<SceneObject> lockIcon;
    Ref<Text> label;
    Ref<SomethingWentWrong> modeWarning; // says what opens it

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void ShowWhereItExists();
    void OnLockedClick();
};
