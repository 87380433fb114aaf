#include "battle/notes/ReceptorRows.h"
#include "audio/SettingController.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/notes/TapAreaController.h"
#include "core/GameLog.h"
#include "core/ui/BannerArea.h"
#include "engine/Log.h"
#include "engine/Tween.h"
#include "engine/draw/Animator.h"
#include "engine/platform/Screen.h"
#include <algorithm>

// ---- where they stand
static float CalculateTapAreaPositionY(const GameController& battle) {
    if (std::ranges::any_of(battle.sides, [](auto& side) { return side.direction > 0; })) return GameConfig::LINE_POS_Y;
    float y = SettingController::TapAreaPosition(*battle.mainCamera);
    if (SettingController::TapAreaPositionSetting() != 0 || BannerArea::heightDevideWidth <= 0) return y;
    float banner = BannerArea::heightDevideWidth * float(Screen::Width()) / Screen::SafeArea().Size().y;
    return std::max(y, (banner - 0.5f) * 10 + GameConfig::LINE_POS_Y_OFFSET_LOW);
}

void ReceptorRows::UpdateTapAreaPosition(float seconds) {
    auto move = [&](const Ref<TapAreaController>& row, float y) {
        if (!row) return;
        KillTweens(row->object);
        auto tell = [this] { GameLog::Log("distanceMoving :: ", battle.sides[0].DistanceMoving()); };
        MoveY(row->object, y * battle.CameraScaleRatio(), seconds).InRealTime().OnEnd(tell); // the game may be paused
    };
    move(battle.tTapArea, CalculateTapAreaPositionY(battle));
    move(battle.tTapArea2, GameConfig::PERFECT_LINE_POS_Y);
}
void ReceptorRows::Step() {
    if (bannerSeen == BannerArea::heightDevideWidth && ratioSeen == battle.CameraScaleRatio()) return;
    bannerSeen = BannerArea::heightDevideWidth;
    ratioSeen = battle.CameraScaleRatio();
    UpdateTapAreaPosition(0);
}

// ---- how they look
void ReceptorRows::SetTapAreaTransparent() {
    for (auto& row : {battle.tTapArea, battle.tTapArea2})
        if (row) row->UpdateTransparent(SettingController::TapAreaTransparentEnabled() ? 155 / 255.f : 1);
}

// What else has been put on the old row stays where it is.
static void MoveGuests(const TapAreaController& from, SceneObject* to) {
    if (from.lanes.empty()) return;
    std::vector<SceneObject*> guests;
    for (auto& child : from.object->Children())
        if (std::ranges::none_of(from.lanes, [&](auto& lane) { return lane->object == child.get(); }))
            guests.push_back(child.get());
    for (SceneObject* guest : guests) guest->SetParent(to, true);
}
void ReceptorRows::ChangeTapArea(SceneObject* design) {
    if (!design || !design->Get<TapAreaController>())
        return LogError("ChangeTapArea: expected the template of a row, found ", design ? design->name : "none");
    for (Ref<TapAreaController>* row : {&battle.tTapArea, &battle.tTapArea2}) {
        if (!*row) continue;
        SceneObject* old = (*row)->object;
        SceneObject* made = design->Clone(old->Parent());
        made->at = old->at;
        MoveGuests(**row, made);
        auto* fresh = made->Get<TapAreaController>();
        for (NoteSide& side : battle.sides)
            if (side.row == *row) side.row = fresh;
        *row = fresh;
        battle.musicController->Add(made);
        old->DestroyNow();
    }
    UpdateTapAreaPosition(0);
    SetTapAreaTransparent();
}
