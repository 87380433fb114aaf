/*
 * Holds one place on the stage: clones a singer's template into it, hands the loops to
 * LoopMusicController and shows whether the singer is heard. The singer appears before the sound
 * begins, so audioSource can be empty while character is set; the controller calls ShowHeard again
 * once it has made the source.
 */
#include "modes/beatmaker/LoopCharacterSlot.h"
#include "engine/Tween.h"
#include "engine/draw/Graphic.h"
#include "modes/beatmaker/LoopCharacter.h"
#include "modes/beatmaker/LoopCharacterIcon.h"
#include "modes/beatmaker/LoopMusicController.h"
#include "modes/beatmaker/MusicLoopGameController.h"

COMPONENT(LoopCharacterSlot, Component);

void LoopCharacterSlot::Describe(Fields& fields) {
    fields(FIELD(defaultCharacter))(FIELD(gSelected))(FIELD(place))(FIELD(light))(FIELD(muteMark));
    fields.Command("OnClick", &LoopCharacterSlot::OnClick);
}

// ---- the singer
void LoopCharacterSlot::TakeOff() {
    if (!character) return;
    // Comes before the singer is destroyed, so that a place with an audioSource also has a
    // character.
    MusicLoopGameController::instance->loopMusicController->RemoveMusic(this);
    character->object->Destroy();
    character = nullptr;
}

// A singer already here is replaced without RemoveCharacter, so the face, mute and solo stay at a
// change of theme.
void LoopCharacterSlot::SetCharacter(const Ref<LoopCharacter>& singerTemplate) {
    TakeOff();
    character = singerTemplate->object->Clone(place.Get())->Get<LoopCharacter>();
    character->SetPosition(place->WorldAt());
    character->object->at.y -= 0.5f;
    MoveY(character->object, character->object->at.y + 0.5f, 0.5f).With(Ease::OUT_BACK);
    defaultCharacter->SetActive(false);
    ShowHeard();
    MusicLoopGameController::instance->loopMusicController->AddMusic(this);
}

void LoopCharacterSlot::RemoveCharacter() {
    TakeOff();
    icon = nullptr;
    defaultCharacter->SetActive(true);
    // Comes last: it calls SetMute, and ShowHeard then finds an empty place and turns light and
    // mark off.
    MusicLoopGameController::instance->OnRemoveCharacter(*this);
}

void LoopCharacterSlot::OnClick() { MusicLoopGameController::instance->OnSelectSlot(this); }

// ---- sound
void LoopCharacterSlot::SetMute(bool flag) {
    isMute = flag;
    // A muted source plays on at volume 0, so it is still in step when it is turned up again.
    if (audioSource) MusicLoopGameController::instance->loopMusicController->FadeTo(audioSource, isMute ? 0 : 1);
    ShowHeard();
}

void LoopCharacterSlot::ShowHeard() {
    if (character) character->SetMute(isMute);
    light->SetActive(audioSource && !isMute);
    if (icon && character) light->graphic->colour = icon->colour.Faded(light->graphic->colour.a);
    muteMark->SetActive(character && isMute);
}
