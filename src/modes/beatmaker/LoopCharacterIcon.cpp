/*
 * Puts a singer on the stage or takes them off at a touch, and paints the face to match. A face
 * and its place point to each other: OnSelect sets both links and OnUnSelect clears both, so
 * inSlot alone tells the state. MusicLoopGameController chooses the place.
 */
#include "modes/beatmaker/LoopCharacterIcon.h"
#include "core/GameLog.h"
#include "engine/ui/Image.h"
#include "modes/beatmaker/LoopCharacter.h"
#include "modes/beatmaker/LoopCharacterSlot.h"
#include "modes/beatmaker/MusicLoopGameController.h"
#include <utility>

COMPONENT(LoopCharacterIcon, Component);

void LoopCharacterIcon::Describe(Fields& fields) {
    fields(FIELD(character))(FIELD(swapCharacter))(FIELD(icon))(FIELD(on))(FIELD(off))(FIELD(colour));
    fields.Command("OnClick", &LoopCharacterIcon::OnClick);
}

void LoopCharacterIcon::OnClick() {
    bool isOn = State() == Selected;
    isOn ? OnUnSelect() : OnSelect();
    MusicLoopGameController::instance->SelectNextSlot();
}

void LoopCharacterIcon::OnSelect() {
    LoopCharacterSlot* slot = MusicLoopGameController::instance->GetSelectedSlot();
    if (!slot) return GameLog::Log("No empty slot");
    // The face whose singer stands here lets go first, or it would go on pointing to a place that
    // is no longer its own.
    if (slot->icon) slot->icon->OnUnSelect();
    inSlot = slot;
    // Set before SetCharacter, which takes the colour of the light from this face.
    inSlot->icon = this;
    inSlot->SetCharacter(character);
    UpdateState();
    MusicLoopGameController::instance->OnAddCharacter();
}

void LoopCharacterIcon::OnUnSelect() {
    // A face whose singer isn't on the stage has no slot to clear and is just repainted.
    if (Ref<LoopCharacterSlot> left = std::exchange(inSlot, nullptr)) left->RemoveCharacter();
    UpdateState();
}

void LoopCharacterIcon::SwapCharacter() {
    if (!swapCharacter) return OnUnSelect();
    std::swap(character, swapCharacter);
    if (inSlot) inSlot->SetCharacter(character);
    UpdateState();
}

void LoopCharacterIcon::UpdateState() {
    bool isOn = State() == Selected;
    icon->sprite = isOn ? character->icon : character->iconDie;
    on->colour = off->colour = colour;
    SetShown(on, isOn);
    SetShown(off, !isOn);
}
