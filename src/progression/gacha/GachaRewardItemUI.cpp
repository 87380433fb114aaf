/*
 * Shows a prize on a slot of the wheel and animates its highlight. GachaPopup only sets
 * isHighlighted; Update turns that into light and size.
 */
#include "progression/gacha/GachaRewardItemUI.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "progression/gacha/GachaMaster.h"

COMPONENT(GachaRewardItemUI, Component);

void GachaRewardItemUI::Describe(Fields& fields) { fields(FIELD(icon))(FIELD(backgroundImg))(FIELD(selected))(FIELD(numText)); }

void GachaRewardItemUI::SetInfo(const GachaRewardMaster& reward) {
    RewardData present = reward.reward.Present();
    // If the reward is replaced by another type, its own icon would be wrong, so the replacement's
    // icon is used.
    bool isAsWritten = present.rewardType == reward.reward.rewardType;
    icon->sprite = reward.icon && isAsWritten ? reward.icon : present.Icon();
    if (reward.customBgIcon) backgroundImg->sprite = reward.customBgIcon;
    backgroundImg->colour = reward.customColor;
    numText->text = present.Count();
}

void GachaRewardItemUI::Update() {
    constexpr float FADE_SPEED = 6; // alpha per second
    // After the highlight leaves, the light falls from 1 to 0 in 1/6 s and the icon shrinks from
    // 1.25 to 1, so a fast run leaves a trail.
    float light = isHighlighted ? 1 : std::max(0.f, selected->colour.a - FADE_SPEED * Time::dt);
    selected->colour.a = light;
    icon->object->scale = Vec{1, 1} * (1 + 0.25f * light);
}
