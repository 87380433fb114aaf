#pragma once
#include "engine/Component.h"

class CharacterResource;

// Lets the player switch the voice of a singer on and off.
class CharacterVoiceButton : public Component {
public:
    Ref<SceneObject> gEnable;  // shown while the voice is on
    Ref<SceneObject> gDisable; // shown while the voice is off
    Asset<CharacterResource> voiceResource;

    void Describe(Fields& fields) override;
    void Enable(Asset<CharacterResource> resource); // makes this the button of the singer
    void OnTogged();

private:
    void Show();
};
