#pragma once
#include "core/ui/BackKey.h"

class Animator;
class Image;
class Text;
struct ReceivedRewardInfo;

// Shows one reward, large and in light. A touch hurries its arrival; the next one takes it, and the next reward comes.
class RewardReceivedPopup : public BackKey {
public:
    Ref<Image> rewardIcon;
    Ref<Text> rewardText, numText, guideText; // its name, how many, and for what and what it is
    Ref<Animator> arrival;                    // of the states "Arrive" and, for those that follow, "Next"

    void Show(const ReceivedRewardInfo& reward);
    void GoBack() override;

    void Describe(Fields& fields) override;
};
