#pragma once
#include "core/ui/BackKey.h"

class Animator;
class Image;
class Text;
struct ReceivedRewardInfo;

// Shows one reward at a time. The first touch skips its arrival, the second goes on to the next reward.
class RewardReceivedPopup : public BackKey {
public:
    Ref<Image> rewardIcon;
    Ref<Text> rewardText, numText, guideText; // guideText: why the player gets the reward, and what it is
    Ref<Animator> arrival;                    // plays "Arrive" for the first reward and "Next" for those that follow

    void Show(const ReceivedRewardInfo& reward);
    void GoBack() override;

    void Describe(Fields& fields) override;
};
