/*
 * Finds the open prize wheels at the start of a menu and opens their screens, by the button or by
 * itself. Start copies the open wheels once; the mark on the button is then checked against that
 * list in each update. Both ways of opening end in OpenGacha, which keeps one screen for each
 * wheel.
 */
#include "progression/gacha/GachaController.h"
#include "core/GameLog.h"
#include "core/SceneNames.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "progression/gacha/GachaPopup.h"
#include "progression/rewards/RewardSystem.h"
#include <algorithm>

COMPONENT(GachaController, Component);

void GachaController::Describe(Fields& fields) {
    fields(FIELD(listGachasCollection))(FIELD(gachaButton))(FIELD(drawMark));
    fields.Command("OnClickGachaButton", &GachaController::OnClickGachaButton);
}

void GachaController::Start() {
    if (GameConfig::GACHA_SYSTEM_ENABLE > 0) openGachas = listGachasCollection->GetActiveGachas();
    SetShown(gachaButton, !openGachas.empty());
    if (Scenes::ActiveName() == SceneNames::SCENE_MODE_SELECT()) StartRoutine(AutoOpenFirstUnseen());
}

void GachaController::Update() { SetShown(drawMark, std::ranges::any_of(openGachas, &GachaMaster::CanDraw)); }

// Opens each wheel once by itself: as soon as the player can pay for a round and nothing covers the hub.
Routine GachaController::AutoOpenFirstUnseen() {
    auto isUnseen = [](auto& gacha) { return !PlayerDataKeys::IsGachaShown(gacha.id); };
    // Only the first unseen wheel is considered: if the player can't pay for it, later ones aren't
    // tried. The iterator stays valid across the waits because openGachas is filled only in Start.
    auto unseen = std::ranges::find_if(openGachas, isUnseen);
    if (unseen == openGachas.end() || !unseen->CanDraw()) co_return;
    co_yield Seconds(0.8);
    co_yield Until([] { return RewardSystem::Instance()->IsMenuFree(); });
    if (popups.contains(unseen->id) || !unseen->CanDraw()) co_return; // opened by the player meanwhile, or too few tickets left
    PlayerDataKeys::SetGachaShown(unseen->id, true);
    OpenGacha(*unseen);
}

void GachaController::OnClickGachaButton() {
    if (openGachas.size() > 1) return GameLog::LogError("There are multi gacha opening, not support now! haha");
    if (!openGachas.empty()) OpenGacha(openGachas[0]);
}

void GachaController::OpenGacha(const GachaMaster& gacha) {
    // The first access makes an empty entry, which is then filled, so later openings reuse the
    // same screen. AutoOpenFirstUnseen relies on these entries to tell that a wheel has been
    // opened.
    Ref<GachaPopup>& popup = popups[gacha.id];
    if (!popup)
        if (SceneObject* made = Resources::Spawn(gacha.customGachaPopup, object)) popup = made->GetBelow<GachaPopup>(true);
    popup->Open(gacha);
}
