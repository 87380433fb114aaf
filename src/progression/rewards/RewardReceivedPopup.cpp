/*
 * Displays one received reward and passes touches on to RewardSystem, which owns the queue and
 * calls Show for each entry. GoBack either finishes the arrival animation or asks for the next
 * reward.
 */
#include "progression/rewards/RewardReceivedPopup.h"
#include "core/util/SoundEffects.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "progression/rewards/RewardSystem.h"

COMPONENT(RewardReceivedPopup, BackKey);

void RewardReceivedPopup::Describe(Fields& fields) {
    fields(FIELD(rewardIcon))(FIELD(rewardText))(FIELD(numText))(FIELD(guideText))(FIELD(arrival));
    fields.Command("GoBack", &RewardReceivedPopup::GoBack);
}

void RewardReceivedPopup::Show(const ReceivedRewardInfo& reward) {
    rewardIcon->sprite = reward.icon;
    rewardText->text = reward.name;
    // Unlocked things carry num 0 and show no amount; a single coin shows "x1".
    numText->text = reward.num > 0 ? Join("x", reward.num) : "";
    guideText->text = reward.guideText;
    // The reason goes above the guide text, with a line break only if there is a guide text.
    if (!reward.reason.empty())
        guideText->text =
            Join("<color=amber>", reward.reason, "</color>", reward.guideText.empty() ? "" : "\n", reward.guideText);
    // Must be read before SetActive, which would make every reward look like a follower.
    bool isFirst = !IsActive();
    object->SetActive(true);
    arrival->Play(isFirst ? "Arrive" : "Next");
    SoundEffects::Play("reward");
}

void RewardReceivedPopup::GoBack() {
    constexpr float ARRIVED = 0.6f; // part of the animation after which the reward can be read
    // Jumping to 1, the end, puts the state past 0.6, so the next touch moves on.
    if (arrival->StateTime() < ARRIVED)
        arrival->Play(arrival->State(), 1);
    else
        RewardSystem::Instance()->ShowNext();
}
