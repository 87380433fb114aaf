/*
 * Shows a star beside the health bar, blinking with a pointing hand until it is tapped, then
 * pulsing while it works. Init has to undo what an earlier use left behind, since the controller
 * reuses the object.
 */
#include "battle/lucky/LuckyStarBoostItem.h"
#include "engine/Tween.h"
#include "engine/draw/Graphic.h"

COMPONENT(LuckyStarBoostItem, LuckyItem);

void LuckyStarBoostItem::Describe(Fields& fields) {
    LuckyItem::Describe(fields);
    fields(FIELD(iconOn))(FIELD(iconOff))(FIELD(iconHand));
}

void LuckyStarBoostItem::Init(const LuckyItemInfo& info) {
    LuckyItem::Init(info);
    object->scale = {0.5f, 0.5f};
    object->SetWorldAt(PlaceAtHealthBar());
    iconOn->SetActive(false);
    iconOff->SetActive(true);
    iconHand->SetActive(true);
    auto* star = iconOff->Get<Graphic>();
    // LuckyItem::End stops only the tweens of the object itself, so those of the star and the hand
    // are stopped here before new ones begin.
    KillTweens(star);
    star->colour.a = 1;
    Fade(star, 0.5f, 1).Loops(-1, true);
    KillTweens(iconHand.Get());
    iconHand->at.y = -0.5f;
    MoveY(iconHand, -0.8f, 0.3f).Loops(10, true).OnEnd(this, &LuckyStarBoostItem::HideHand);
}

void LuckyStarBoostItem::OnActivate() {
    if (!isStarted) return;
    LuckyItem::OnActivate();
    iconOff->SetActive(false);
    HideHand();
    iconOn->SetActive(true);
    PulseAtHealthBar();
}
