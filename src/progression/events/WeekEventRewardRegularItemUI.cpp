/*
 * Shows a week's rewards as copies of a template, and colours the row by whether they can be
 * collected.
 */
#include "progression/events/WeekEventRewardRegularItemUI.h"
#include "engine/Palette.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "progression/rewards/RewardData.h"

COMPONENT(WeekEventRewardRegularItemUI, Component);

void WeekEventRewardRegularItemUI::Describe(Fields& fields) {
    fields(FIELD(bg))(FIELD(gFinished))(FIELD(gCollect))(FIELD(tRewardHolder))(FIELD(gTemplateRewardItem));
}

// Copies are added to the holder and none are removed, so a second call would show the rewards
// twice.
void WeekEventRewardRegularItemUI::SetData(const std::vector<RewardData>& rewards) {
    for (auto& reward : rewards) {
        SceneObject* item = gTemplateRewardItem->Clone(tRewardHolder.Get());
        item->Get<Image>()->sprite = reward.Icon();
        item->Find("Num")->Get<Text>()->text = reward.Count();
        item->SetActive(true);
    }
}

void WeekEventRewardRegularItemUI::UpdateReceivedRewardStatus(bool isReached, bool isReceived) {
    SetShown(gFinished, isReceived);
    SetShown(gCollect, isReached && !isReceived);
    // Received is tested first, since a collected week is normally reached as well.
    bg->colour = Palette::Get(isReceived ? "off" : isReached ? "amber" : "panel");
}
