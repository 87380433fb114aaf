/*
 * Leads an item from waiting to working to hidden by means of two flags and a time stamp. Init
 * sets isStarted, OnActivate trades it for isActivated and notes the time, and Update calls End
 * once timeActivating is over. In these methods the flags are not both true at once, and a second
 * press can't restart the time.
 */
#include "battle/lucky/LuckyItem.h"
#include "battle/Battle.h"
#include "battle/display/HealthBar.h"
#include "core/util/SoundEffects.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include <cmath>

COMPONENT(LuckyItem, Component);

void LuckyItem::Describe(Fields& fields) {
    fields(FIELD(offsetTouchX))(FIELD(offsetTouchY))(FIELD(besideHealthBar))(FIELD(activateSoundEff));
    fields.Command("OnActivate", &LuckyItem::OnActivate);
}

bool LuckyItem::IsActivating() const { return isActivated && Time::real < activatedTime + luckyItemInfo.timeActivating; }

bool LuckyItem::IsTouched(Vec at) const {
    Vec aside = at - object->WorldAt();
    return std::abs(aside.x) <= offsetTouchX && std::abs(aside.y) <= offsetTouchY;
}

void LuckyItem::Init(const LuckyItemInfo& info) {
    luckyItemInfo = info;
    isStarted = true;
    isActivated = false;
    object->SetActive(true);
}

void LuckyItem::OnActivate() {
    if (!isStarted) return;
    isStarted = false;
    isActivated = true;
    activatedTime = Time::real;
    SoundEffects::Play(activateSoundEff);
}

void LuckyItem::Update() {
    if (isActivated && !IsActivating()) End();
}

void LuckyItem::End() {
    isStarted = isActivated = false;
    KillTweens(object);
    object->SetActive(false);
}

Vec LuckyItem::PlaceAtHealthBar() const {
    const Battle& battle = *Battle::THIS;
    const SceneObject& bar = *battle.healthBar->object;
    // The bar lies on a canvas, so its right end goes through pixels into the camera's world. With
    // a CameraScaleRatio of 1.5, an offset of {0.5, 2} becomes {0.5, 3}.
    Vec end = Canvas::ToPixels() * (bar.World() * Vec{bar.LocalRect().high.x, 0});
    return battle.mainCamera->ToWorld(end) + besideHealthBar * Vec{1, battle.CameraScaleRatio()};
}

void LuckyItem::PulseAtHealthBar() { ScaleTo(object, {0.7f, 0.7f}, 0.2f).Loops(-1, true); }
