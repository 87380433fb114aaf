/*
 * A tap on this button first earns the boost through a rewarded ad; once the boost is in use, taps
 * open and close the slider panel, if the item has one. Use and speed factor are static state in
 * ActiveBoostState rather than in the item. ShowState redraws the button from them, when it is
 * enabled and after a change made here.
 */
#include "progression/boosts/BoostItem.h"
#include "core/PlayMode.h"
#include "core/config/GameConfig.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/ui/Slider.h"
#include "flow/RewardedAd.h"
#include "songs/LevelController.h"
#include <cmath>

COMPONENT(BoostItem, Component);

using State = ActiveBoostState;

void BoostItem::Describe(Fields& fields) {
    fields(FIELD(boostType))(FIELD(gInUse))(FIELD(txtInfo))(FIELD(slider));
    fields.Command("OnBtnClick", &BoostItem::OnBtnClick).Command("OnSliderValueChange", &BoostItem::OnSliderValueChange);
}

bool BoostItem::IsAvailable(BoostType type) {
    const CurrentPlay& play = *CurrentPlay::ins;
    // Only ghost tapping and the lucky star depend on the current play; other boosts are offered
    // regardless of it.
    if (type == State::GhostTap) return PlayMode::Of(play.battleMode()).hasGhostTapping;
    return type != State::LuckyStar || play.HasLuckyStarBoostItem();
}

static std::string RateOf(BoostItem::BoostType type) {
    using TextUtility::FormatDecimal;
    switch (type) {
    case State::Health: return "x" + FormatDecimal(GameConfig::BOOST_HEALTH_RATE);
    case State::SpeedDown: return "x" + FormatDecimal(GameConfig::BOOST_SPEED_DOWN_RATE);
    case State::SpeedUp: return "x" + FormatDecimal(GameConfig::BOOST_SPEED_UP_RATE);
    case State::Speed: return "x" + FormatDecimal(State::GetSpeedMultiplier(), 1);
    // Boosts without a factor give an empty text, and ShowState then leaves the label as it is.
    default: return {};
    }
}

void BoostItem::ShowState() {
    SetShown(gInUse, State::isInUse[boostType]);
    if (std::string rate = RateOf(boostType); txtInfo && !rate.empty()) txtInfo->text = rate;
}

void BoostItem::OnBtnClick() {
    if (State::isInUse[boostType]) return ToggleSlider();
    // The button may be destroyed before the ad ends. The type is therefore copied, and the boost
    // is switched on and logged without touching the item.
    RewardedAd::Earn([item = Ref<BoostItem>(this), type = boostType] {
        State::isInUse[type] = true;
        SongRef song = LevelController::ins->GetCurrentSong();
        Analytics::LogDesignEvent(Join("BoostItem:", NameOf(type), ":", song ? song->id : ""));
        if (!item) return;
        item->ShowState();
        item->ToggleSlider();
    });
}

void BoostItem::ToggleSlider() {
    if (!slider) return;
    SceneObject* panel = slider->object->Parent();
    // The slider is synchronised just before the panel opens, as the shared factor may differ from
    // its last position.
    if (!panel->IsActive()) slider->SetValue(State::speedMultiplier);
    panel->SetActive(!panel->IsActive());
}

void BoostItem::OnSliderValueChange() {
    // Cuts the value to one decimal: 1.27 becomes 12.7, then 12, then 1.2.
    State::speedMultiplier = std::trunc(slider->value * 10) / 10;
    ShowState();
}
