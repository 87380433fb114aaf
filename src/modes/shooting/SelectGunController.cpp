/*
 * Lets players page through the toys and earn one with an ad. Page moves shownIndex, and ShowGun
 * replaces the displayed copy and sets button and text by comparing the toy with the stored id.
 * Opening the panel starts at the toy in use, without a shot; paging also fires the new one.
 */
#include "modes/shooting/SelectGunController.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/util/SoundEffects.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "engine/sound/AudioSource.h"
#include "flow/RewardedAd.h"
#include "modes/shooting/GunController.h"
#include <algorithm>

COMPONENT(SelectGunController, Component);

void SelectGunController::Describe(Fields& fields) {
    fields(FIELD(gunsConfig))(FIELD(container))(FIELD(btnSelectGun))(FIELD(guideText));
    fields.Command("NextGun", &SelectGunController::NextGun).Command("PrevGun", &SelectGunController::PrevGun);
    fields.Command("SelectGun", &SelectGunController::SelectGun).Command("TryGun", &SelectGunController::TryGun);
}

void SelectGunController::OnEnabled() {
    auto inUse = std::ranges::find(gunsConfig, PlayerDataKeys::GetCurrentGunId(), [](auto& gun) { return gun->gunID; });
    // A stored id that no template has falls back to the first toy.
    shownIndex = inUse == gunsConfig.end() ? 0 : int(inUse - gunsConfig.begin());
    ShowGun();
}

void SelectGunController::Page(int by) {
    int count = int(gunsConfig.size());
    if (count == 0) return;
    // Adding count keeps the sum from going negative: with 5 toys, going back from index 0 gives
    // (0 - 1 + 5) % 5 = 4.
    shownIndex = (shownIndex + by + count) % count;
    ShowGun();
    TryGun();
}

void SelectGunController::ShowGun() {
    if (shownToy) shownToy->Destroy();
    if (gunsConfig.empty()) return;
    const GunController& gun = *gunsConfig[shownIndex];
    shownToy = gun.toy->object->Clone(container.Get());
    bool isInUse = gun.gunID == PlayerDataKeys::GetCurrentGunId();
    btnSelectGun->SetActive(!isInUse);
    auto translated = [](auto... text) { return TextTranslator::Instance()->GetCurrentLanguageText(text...); };
    guideText->text =
        isInUse ? translated("text_3017", "You are selected this gun") : translated("text_3018", "Watch an ads to try this gun");
}

void SelectGunController::TryGun() {
    if (!shownToy) return;
    shownToy->Get<Animator>()->Play("Shoot");
    SoundEffects::Play(gunsConfig[shownIndex]->audioSource->clip);
}

void SelectGunController::SelectGun() {
    // The ad may outlast the panel, so the id is copied and the panel checked before it is
    // redrawn. The toy is stored either way.
    RewardedAd::Earn([panel = Ref<SelectGunController>(this), id = gunsConfig[shownIndex]->gunID] {
        PlayerDataKeys::SetCurrentGunId(id);
        if (panel && panel->IsActive()) panel->ShowGun();
    });
}
