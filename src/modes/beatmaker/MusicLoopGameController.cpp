/*
 * Runs the stage of the beat-maker: decides which place the next singer takes, and handles mute,
 * solo, removal, restart and the change of theme. Faces and places reach it through `instance` and
 * report to it after a singer has come or gone. Its buttons take singers off through their face's
 * OnUnSelect, which clears face and place together. Select hides the option buttons, and
 * OnSelectSlot then shows them again if a singer stands there.
 */
#include "modes/beatmaker/MusicLoopGameController.h"
#include "audio/AudioManager2.h"
#include "core/config/GameConfig.h"
#include "engine/Resources.h"
#include "engine/platform/Analytics.h"
#include "flow/Interstitial.h"
#include "modes/beatmaker/LoopCharacterIcon.h"
#include "modes/beatmaker/LoopCharacterSlot.h"
#include "modes/beatmaker/LoopMusicController.h"
#include <algorithm>

COMPONENT(MusicLoopGameController, SceneController);

void MusicLoopGameController::Describe(Fields& fields) {
    SceneController::Describe(fields);
    fields(FIELD(loopMusicController))(FIELD(loopCharacterSlots))(FIELD(gOptionSlot))(FIELD(hint))(FIELD(onHorror))(
        FIELD(onNormal));
    fields.Command("OnButtonMuteClick", &MusicLoopGameController::OnButtonMuteClick);
    fields.Command("OnButtonSoloClick", &MusicLoopGameController::OnButtonSoloClick);
    fields.Command("OnButtonRemoveClick", &MusicLoopGameController::OnButtonRemoveClick);
    fields.Command("OnClickButtonRestart", &MusicLoopGameController::OnClickButtonRestart);
    fields.Command("OnClickButtonBack", &MusicLoopGameController::OnClickButtonBack);
    fields.Command("SwapCharacter", &MusicLoopGameController::SwapCharacter);
}

void MusicLoopGameController::Wake() {
    SceneController::Wake();
    instance = this;
    loopMusicController->slots = loopCharacterSlots;
    loopMusicController->SetDefaultMusic(false);
}

void MusicLoopGameController::Start() {
    SceneController::Start();
    AudioManager2::Instance()->StopBGM();
    loopCharacterIcons = object->GetAllBelow<LoopCharacterIcon>(true);
    Analytics::LogDesignEvent("Tunnix_Start:MusicLoopGame");
    // A place has to be selected before the first touch, since OnSelect and SelectNextSlot start
    // from selectedSlot.
    Select(GetEmptySlot());
}

// Otherwise 70 MB of loops would stay in memory.
void MusicLoopGameController::OnDestroyed() { Resources::UnloadBelow("beatmaker/"); }

// ---- places
LoopCharacterSlot* MusicLoopGameController::GetEmptySlot() const {
    auto found = std::ranges::find_if(loopCharacterSlots, [](auto& slot) { return slot->IsDefaultCharacter(); });
    return found == loopCharacterSlots.end() ? nullptr : found->Get();
}

void MusicLoopGameController::Select(LoopCharacterSlot* slot) {
    selectedSlot = slot;
    for (auto& each : loopCharacterSlots) each->Select(each == slot);
    gOptionSlot->SetActive(false);
}

void MusicLoopGameController::OnSelectSlot(LoopCharacterSlot* slot) {
    Select(slot);
    gOptionSlot->SetActive(!slot->IsDefaultCharacter());
}

// Keeps the selected place if it is free, otherwise takes the first free one in the list. On a
// full stage the selection stays, and the next singer replaces the one who stands there.
void MusicLoopGameController::SelectNextSlot() {
    LoopCharacterSlot* free = selectedSlot->IsDefaultCharacter() ? selectedSlot.Get() : GetEmptySlot();
    Select(free ? free : selectedSlot.Get());
}

void MusicLoopGameController::OnAddCharacter() {
    hint->SetActive(false);
    // A change of theme doesn't count towards the ad, since it swaps singers without calling this.
    if (++addedSinceAd < GameConfig::NUM_LOOP_CHARACTER_SHOW_ADS) return;
    addedSinceAd = 0;
    Interstitial::ShowUnawaited(true);
}

// Runs when the place is already empty. If the solo singer leaves, the solo ends for the whole
// stage. While another singer is solo, the freed place stays muted, so that a newcomer there
// doesn't sound over the solo.
void MusicLoopGameController::OnRemoveCharacter(LoopCharacterSlot& slot) {
    if (slot.isSolo) { // the others are heard again
        slot.isSolo = false;
        for (auto& each : loopCharacterSlots) each->SetMute(false);
    }
    bool isSoloElsewhere = std::ranges::any_of(loopCharacterSlots, [](auto& each) { return each->isSolo; });
    slot.SetMute(isSoloElsewhere);
}

// ---- buttons
void MusicLoopGameController::OnButtonMuteClick() { selectedSlot->ToggleMute(); }

// A second click ends the solo, and also unmutes singers who were muted by hand.
void MusicLoopGameController::OnButtonSoloClick() {
    bool isSolo = !selectedSlot->isSolo;
    for (auto& slot : loopCharacterSlots) {
        slot->isSolo = isSolo && slot == selectedSlot;
        slot->SetMute(isSolo && slot != selectedSlot);
    }
}

void MusicLoopGameController::OnButtonRemoveClick() {
    // Needs a singer at the selected place, since an empty one has no face.
    selectedSlot->icon->OnUnSelect();
    Select(selectedSlot.Get());
}

void MusicLoopGameController::OnClickButtonRestart() {
    for (auto* icon : loopCharacterIcons) icon->OnUnSelect();
    // The sounds are fading already; this also sets the loop count to 0 and turns the lamps off.
    loopMusicController->Restart();
    Select(GetEmptySlot());
    hint->SetActive(true);
    Interstitial::ShowUnawaited(true);
}

// ---- the theme
void MusicLoopGameController::SwapCharacter() {
    isHorror = !isHorror;
    ApplyTheme();
    (isHorror ? onHorror : onNormal).Raise();
    Interstitial::ShowUnawaited(true);
}

void MusicLoopGameController::ApplyTheme() {
    // The new loop length comes first and Restart last, so that the swapped singers begin together
    // with a first loop of that length.
    loopMusicController->SetDefaultMusic(isHorror);
    for (auto* icon : loopCharacterIcons) icon->SwapCharacter();
    loopMusicController->Restart();
}
