#pragma once
#include "engine/Component.h"

class CharacterResource;

// Lets the player switch the voice of a singer on and off.
class CharacterVoiceButton : public Component {
public:
    Ref<SceneObject> gEnable, gDisable; // shown while the voice is on, or off
    Asset<CharacterResource> voiceResource;

    void Describe(Fields& fields) override;
    void Enable(Asset<CharacterResource> resource); // shows whether this singer's voice is on
    void OnTogged();

private:
    void Show();
};
