/*
 * Keeps no on/off state of its own: a click flips the setting in the singer's resource, and both
 * pictures are then set from what the resource reports.
 */
#include "menus/select/CharacterVoiceButton.h"
#include "stage/cosmetics/CharacterResource.h"

COMPONENT(CharacterVoiceButton, Component);

void CharacterVoiceButton::Describe(Fields& fields) {
    fields(FIELD(gEnable))(FIELD(gDisable));
    fields.Command("OnTogged", &CharacterVoiceButton::OnTogged);
}

// Must not be null, since Show reads it at once.
void CharacterVoiceButton::Enable(Asset<CharacterResource> resource) {
    voiceResource = std::move(resource);
    Show();
}

void CharacterVoiceButton::OnTogged() {
    if (!voiceResource) return;
    voiceResource->SetVoiceEnabled(!voiceResource->IsVoiceEnabled());
    Show();
}

void CharacterVoiceButton::Show() {
    bool isOn = voiceResource->IsVoiceEnabled();
    SetShown(gEnable, isOn);
    SetShown(gDisable, !isOn);
}
