/*
 * Shows one day of the login calendar. Init stores the day and fills in its text and first reward,
 * then calls Show, which sets what depends on the claim state and can be called again after a
 * claim. Stamp only animates the mark, which Show makes visible.
 */
#include "progression/login/LoginBonusItem.h"
#include "core/text/TextTranslator.h"
#include "core/util/SoundEffects.h"
#include "engine/Palette.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"

COMPONENT(LoginBonusItem, Component);

void LoginBonusItem::Describe(Fields& fields) {
    fields(FIELD(txtDay))(FIELD(txtNum))(FIELD(iconReward))(FIELD(iconDay))(FIELD(iconRewardClaimed));
}

void LoginBonusItem::Init(const LoginBonusMaster& bonus, const LoginBonusDayMaster& shown) {
    day = shown;
    txtDay->text = day.dayText.empty() ? Join(Translated("DAY"), " ", day.day) : Translated(day.dayText);
    RewardData first = day.rewards.empty() ? RewardData() : day.rewards[0];
    // A claimed day keeps the reward as written; otherwise what the player has since come to own
    // could change the picture of a past day.
    if (!bonus.IsClaimed(day)) first = first.Present();
    iconReward->sprite = day.iconReward ? day.iconReward : first.Icon();
    txtNum->text = first.Count();
    iconReward->object->at.y = txtNum->text.empty() ? -12 : 4; // without a number the icon moves to the middle
    Show(bonus);
}

void LoginBonusItem::Show(const LoginBonusMaster& bonus) {
    bool isClaimed = bonus.IsClaimed(day), canClaim = bonus.CanClaim(day);
    iconDay->colour = Palette::Get(isClaimed ? "off" : canClaim ? "amber" : "row");
    txtDay->colour = Palette::Get(isClaimed ? "offText" : canClaim ? "outline" : "softText");
    txtNum->colour = Palette::Get(canClaim ? "outline" : "cream");
    iconReward->colour.a = isClaimed ? 0.45f : 1;
    // Must follow the choice of the text colour, which overwrites the alpha too.
    txtNum->colour.a = iconReward->colour.a;
    SetShown(iconRewardClaimed, isClaimed);
}

void LoginBonusItem::Stamp() {
    constexpr float SECONDS = 0.16f;
    SceneObject* stamp = iconRewardClaimed.Get();
    // The normal size is read before the stamp is enlarged, because the tween returns to it.
    Vec scale = stamp->scale;
    stamp->scale = scale * 2.4f;
    // The item is held by a Ref and tested at the end, since it may be gone by then.
    ScaleTo(stamp, scale, SECONDS).With(Ease::IN_QUAD).OnEnd([item = Ref<LoginBonusItem>(this)] {
        SoundEffects::Play("stamp");
        if (item) Punch(item->object, item->object->scale, {-0.08f, -0.08f}, 0.25f, 4);
    });
}
