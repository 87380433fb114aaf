#include "progression/gacha/GachaRewardItemUI.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "progression/gacha/GachaMaster.h"

COMPONENT(GachaRewardItemUI, Component);

void GachaRewardItemUI::Describe(Fields& fields) { fields(FIELD(icon))(FIELD(backgroundImg))(FIELD(selected))(FIELD(numText)); }
void GachaRewardItemUI::SetInfo(const GachaRewardMaster& reward) {
    icon->sprite = reward.icon ? reward.icon : reward.reward.Icon();
    backgroundImg->colour = reward.customColor;
    selected->colour.a = 0;
    numText->text = reward.reward.Count();
}
void GachaRewardItemUI::Update() {
    constexpr float FADES = 6; // a second
    float light = isHighlighted ? 1 : std::max(0.f, selected->colour.a - FADES * Time::dt);
    selected->colour.a = light;
    icon->object->scale = Vec{1, 1} * (1 + 0.25f * light);
}
