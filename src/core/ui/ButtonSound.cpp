/*
 * Start ties PlayClickSound to the object's Button, if there is one. Renaming a member of
 * ButtonSoundType changes the sound that is asked for.
 */
#include "core/ui/ButtonSound.h"
#include "core/util/SoundEffects.h"
#include "engine/ui/Button.h"

COMPONENT(ButtonSound, Component);

void ButtonSound::Describe(Fields& fields) { fields(FIELD(buttonType)); }

void ButtonSound::Start() {
    if (Button* button = Get<Button>()) button->onClick.Add(this, &ButtonSound::PlayClickSound);
}

void ButtonSound::PlayClickSound() { SoundEffects::Play(std::string(NameOf(buttonType))); }
