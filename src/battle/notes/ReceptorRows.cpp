/*
 * Places up to two rows of receptors, sets their transparency and passes touches on to them.
 * UpdateTapAreaPosition is the common path for height: Step calls it when the banner or the camera
 * ratio changes, Rise calls it to glide rows in, and Change calls it after replacing rows. It
 * first runs Arrange, which lines receptors up with the spawn points of their side. Whether a row
 * has notes is looked up in battle.sides, so those entries must point to the present rows.
 */
#include "battle/notes/ReceptorRows.h"
#include "battle/Battle.h"
#include "battle/MusicController.h"
#include "battle/ground/StageLoader.h"
#include "battle/notes/TapAreaController.h"
#include "core/GameLog.h"
#include "core/SettingController.h"
#include "core/ui/BannerArea.h"
#include "core/ui/FadeAway.h"
#include "engine/Log.h"
#include "engine/Tween.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/platform/Screen.h"
#include <algorithm>

std::vector<Ref<TapAreaController>> ReceptorRows::All() const {
    std::vector<Ref<TapAreaController>> rows{battle.tTapArea, battle.tTapArea2};
    std::erase_if(rows, [](auto& row) { return !row; });
    return rows;
}

// ---- height
// The player chooses the height of a single row at the bottom. By default, a banner below pushes the row up.
static float ChosenHeight() {
    float y = SettingController::TapAreaPosition();
    // Only the default setting makes room for a banner; a height that the player set stays as it
    // is.
    if (SettingController::TapAreaPositionSetting() != 0 || BannerArea::heightDevideWidth <= 0) return y;
    // The banner's share of the safe height: 0.15 on a screen 1080 wide with a safe height of 1800
    // gives 162 / 1800 = 0.09, so its top lies at (0.09 - 0.5) * 10 = -4.1 before the offset is
    // added.
    float banner = BannerArea::heightDevideWidth * float(Screen::Width()) / Screen::SafeArea().Size().y;
    return std::max(y, (banner - 0.5f) * 10 + GameConfig::LINE_POS_Y_OFFSET_LOW);
}

static float WantedHeight(const Battle& battle, const Ref<TapAreaController>& row) {
    // A height given by the row's own side goes before all other rules. The player's choice
    // applies only while no side has rising notes.
    auto own = std::ranges::find(battle.sides, row, &NoteSide::row);
    if (own != battle.sides.end() && own->rowHeight) return *own->rowHeight;
    if (row == battle.tTapArea2) return GameConfig::PERFECT_LINE_POS_Y;
    bool isAlone = std::ranges::none_of(battle.sides, [](auto& side) { return side.direction > 0; });
    return isAlone ? ChosenHeight() : GameConfig::LINE_POS_Y;
}

float ReceptorRows::HeightOf(const Ref<TapAreaController>& row) const {
    constexpr float EDGE = 5; // settings may name any height, but the row must stay on screen
    return std::clamp(WantedHeight(battle, row), -EDGE, EDGE);
}

void ReceptorRows::UpdateTapAreaPosition(float seconds) {
    Arrange();
    for (auto& row : All()) {
        // A move that is still under way would otherwise go on pulling the row to its former
        // height.
        KillTweens(row->object);
        auto log = [this] { GameLog::Log("distanceMoving :: ", battle.sides[0].DistanceMoving()); };
        MoveY(row->object, HeightOf(row) * battle.CameraScaleRatio(), seconds).InRealTime().OnEnd(log); // the game may be paused
    }
}

bool ReceptorRows::HasNotes(const Ref<TapAreaController>& row) const {
    return std::ranges::find(battle.sides, row, &NoteSide::row) != battle.sides.end();
}

static void PutAboveNotes(const TapAreaController& row) {
    constexpr int ABOVE = 150; // drawing orders of notes are somewhat above 100
    auto parts = row.object->GetAllBelow<SpriteRenderer>(true);
    auto lowest = std::ranges::min_element(parts, {}, &SpriteRenderer::order);
    // The same raise for all parts keeps their order among themselves: 3 and 5 become 150 and 152.
    // A second run finds 150 as the lowest and adds 0, so Arrange can be repeated without rows
    // climbing further.
    int raise = lowest == parts.end() ? 0 : ABOVE - (*lowest)->order;
    for (SpriteRenderer* part : parts) part->order += raise;
}

void ReceptorRows::Arrange() {
    for (NoteSide& side : battle.sides) {
        // Turning the row carries its receptors along, so their world positions are set after it.
        // Only x changes; the height stays with the row.
        side.row->object->angle = side.isTurned ? 180 : 0;
        for (std::size_t lane = 0; lane < side.row->lanes.size() && lane < side.spawnPoints.size(); lane++) {
            SceneObject& receptor = *side.row->lanes[lane]->object;
            receptor.SetWorldAt({side.spawnPoints[lane]->WorldAt().x, receptor.WorldAt().y});
        }
    }
    for (auto& row : All())
        if (!HasNotes(row)) PutAboveNotes(*row);
}

void ReceptorRows::Step() {
    // Without this return, the immediate move below would cut short the glide of Rise in the next
    // frame.
    if (bannerSeen == BannerArea::heightDevideWidth && ratioSeen == battle.CameraScaleRatio()) return;
    bannerSeen = BannerArea::heightDevideWidth;
    ratioSeen = battle.CameraScaleRatio();
    UpdateTapAreaPosition(0);
}

// ---- looks
void ReceptorRows::SetTapAreaTransparent() {
    constexpr float WITHOUT_NOTES = 0.4f; // a row without notes is fainter
    float alpha = SettingController::TapAreaTransparentEnabled() ? 155 / 255.f : 1;
    // With the setting on, rows with notes get about 0.61 and rows without notes about 0.24.
    for (auto& row : All()) row->UpdateTransparent(HasNotes(row) ? alpha : alpha * WITHOUT_NOTES);
}

void ReceptorRows::Play(TouchAnimation animation, int side, int lane) {
    NoteSide& touched = battle.sides[side];
    ((*touched.row).*animation)(lane, touched.IsRising());
    // Rows that belong to a side are left out here, so the touched row doesn't play twice and the
    // other player's row stays still.
    for (auto& row : {battle.tTapArea, battle.tTapArea2})
        if (row && !HasNotes(row)) ((*row).*animation)(lane, false);
}

void ReceptorRows::Show(bool areShown) {
    for (auto& row : All()) row->object->SetActive(areShown);
}

void ReceptorRows::Rise() {
    constexpr float OUT_OF_SIGHT = 10;
    for (auto& row : All()) {
        // Only hidden rows start from beyond the screen, on the side nearer to their place; a
        // visible row glides from where it is.
        if (!row->object->IsActive()) row->object->at.y = HeightOf(row) > 0 ? OUT_OF_SIGHT : -OUT_OF_SIGHT;
        FadeAway::Show(*row->object);
    }
    UpdateTapAreaPosition(0.5f);
}

// Objects on the old row that aren't its receptors move to the new one, and stay where they are.
static void MoveGuests(const TapAreaController& from, SceneObject* to) {
    if (from.lanes.empty()) return;
    // Guests are collected first, because SetParent changes the list of children that the loop
    // walks through.
    std::vector<SceneObject*> guests;
    for (auto& child : from.object->Children())
        if (std::ranges::none_of(from.lanes, [&](auto& lane) { return lane->object == child.get(); }))
            guests.push_back(child.get());
    for (SceneObject* guest : guests) guest->SetParent(to, true);
}

void ReceptorRows::ChangeTapArea(SceneObject* design) { Change({&battle.tTapArea, &battle.tTapArea2}, design); }
void ReceptorRows::ChangePerfectArea(SceneObject* design) { Change({&battle.tTapArea2}, design); }

void ReceptorRows::Change(std::initializer_list<Ref<TapAreaController>*> rows, SceneObject* design) {
    if (battle.rules.hasOwnRow) return;
    if (!design || !design->Get<TapAreaController>())
        return LogError("ChangeTapArea: expected the template of a row, found ", design ? design->name : "none");
    for (Ref<TapAreaController>* row : rows) {
        if (!*row) continue;
        SceneObject* old = (*row)->object;
        SceneObject* made = design->Clone(old->Parent());
        made->at = old->at;
        made->scale = old->scale;
        made->SetActive(old->IsActive()); // rows are hidden before the song
        // Guests must leave before the old row is destroyed further down, or they would go with
        // it.
        MoveGuests(**row, made);
        StageLoader::SetLayerExceptSkipped(*made, "Default"); // the template may be part of the stage
        auto* fresh = made->Get<TapAreaController>();
        // Sides are found by the old reference, so this has to happen before *row is overwritten.
        // HasNotes and Play then reach the new row.
        for (NoteSide& side : battle.sides)
            if (side.row == *row) side.row = fresh;
        *row = fresh;
        battle.musicController->Add(made);
        old->DestroyNow();
    }
    // The copies come with the template's own height and transparency, so both are applied again.
    UpdateTapAreaPosition(0);
    SetTapAreaTransparent();
}
