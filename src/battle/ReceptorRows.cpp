/*
 * Keeps the first side's row at its height on the screen and exchanges the rows for another
 * design. Step compares the banner's height and the camera's scale with the values it last saw,
 * and moves the row only when one has changed. ChangeTapArea clones the design for both height and
 * look to be set anew, so it ends with the same two updates that are used elsewhere.
 */
#include "battle/ReceptorRows.h"
#include "audio/SettingController.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/TapAreaController.h"
#include "core/ui/BannerArea.h"
#include "engine/Log.h"
#include "engine/Tween.h"
#include "engine/draw/Animator.h"
#include "engine/platform/Screen.h"
#include <algorithm>

// ---- where they stand
static float CalculateTapAreaPositionY(const Camera& camera) {
    float y = SettingController::TapAreaPosition(camera);
    // A position set by the player wins; only the setting 0 makes room for a banner.
    if (SettingController::TapAreaPositionSetting() != 0 || BannerArea::heightDevideWidth <= 0) return y;
    // The banner's share of the safe height. A ratio of 0.15, a width of 1000 and a safe height of
    // 2000 give 0.075, so the row stands no lower than (0.075 - 0.5) * 10 = -4.25 plus the offset.
    float banner = BannerArea::heightDevideWidth * float(Screen::Width()) / Screen::SafeArea().Size().y;
    return std::max(y, (banner - 0.5f) * 10 + GameConfig::LINE_POS_Y_OFFSET_LOW);
}

void ReceptorRows::UpdateTapAreaPosition(float seconds) {
    SceneObject* row = battle.sides[0].row->object;
    // An earlier move that is still running would pull the row to its old target.
    KillTweens(row);
    MoveY(row, CalculateTapAreaPositionY(*battle.mainCamera) * battle.CameraScaleRatio(), seconds)
        .InRealTime(); // the game may be paused
}
void ReceptorRows::Step() {
    if (bannerSeen == BannerArea::heightDevideWidth && ratioSeen == battle.CameraScaleRatio()) return;
    bannerSeen = BannerArea::heightDevideWidth;
    ratioSeen = battle.CameraScaleRatio();
    UpdateTapAreaPosition(0);
}

// ---- how they look
void ReceptorRows::SetTapAreaTransparent() {
    for (NoteSide& side : battle.sides)
        side.row->UpdateTransparent(SettingController::TapAreaTransparentEnabled() ? 155 / 255.f : 1);
}

// What else has been put on the old row stays where it is.
static void MoveGuests(const TapAreaController& from, SceneObject* to) {
    // Guests are collected before one is moved, so that the list of children doesn't change during
    // the walk.
    std::vector<SceneObject*> guests;
    for (auto& child : from.object->Children())
        if (std::ranges::none_of(from.lanes, [&](auto& lane) { return lane->object == child.get(); }))
            guests.push_back(child.get());
    for (SceneObject* guest : guests) guest->SetParent(to, true);
}
void ReceptorRows::ChangeTapArea(SceneObject* design) {
    if (!design || !design->Get<TapAreaController>())
        return LogError("ChangeTapArea: expected the template of a row, found ", design ? design->name : "none");
    for (NoteSide& side : battle.sides) {
        SceneObject* old = side.row->object;
        SceneObject* made = design->Clone(old->Parent());
        made->at = old->at;
        // Must come before side.row is replaced, as it compares with the old lanes, and before
        // DestroyNow, which would take the guests along.
        MoveGuests(*side.row, made);
        side.row = made->Get<TapAreaController>();
        battle.musicController->Add(made);
        old->DestroyNow();
    }
    UpdateTapAreaPosition(0);
    SetTapAreaTransparent();
}
