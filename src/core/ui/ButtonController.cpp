#include "core/ui/ButtonController.h"
#include "core/util/SoundEffects.h"
#include "engine/platform/Haptics.h"
#include "engine/ui/Button.h"

COMPONENT(ButtonController, Component);

void ButtonController::Describe(Fields& fields) {
    fields(FIELD(onClickEvent))(FIELD(sound))(FIELD(soundName))(FIELD(isVibrate));
    fields.Command("HandleClick", &ButtonController::HandleClick);
}
void ButtonController::Start() {
    if (Button* button = Get<Button>()) button->onClick.Add(this, &ButtonController::HandleClick);
}

void ButtonController::HandleClick() {
    if (sound)
        SoundEffects::Play(sound);
    else if (!soundName.empty())
        SoundEffects::Play(soundName);
    if (isVibrate) Haptics::LightImpact();
    onClickEvent.Raise();
}
