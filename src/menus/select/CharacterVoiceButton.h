#pragma once
#include "engine/Component.h"
#include <memory>

class CharacterResource;

// Lets the player switch the voice of a singer on and off.
class CharacterVoiceButton : public Component {
public:
    Ref<SceneObject> gEnable, gDisable; // what is seen while it is on, and while it is off
    Asset<CharacterResource> voiceResource;

    void Describe(Fields& fields) override;
    void Enable(Asset<CharacterResource> resource); // whose voice it is
    void OnTogged();

private:
    void Show();
};
