#pragma once
#include "engine/Component.h"

class CheckBoxAnimation;
class Image;
class Sheet;
class Text;
struct RewardData;

// Shown before an ad: what the ad counts for, or the reward that earlier ads have earned.
class AdAccumulateRewardPopup : public Component {
public:
    Ref<Sheet> container;
    Ref<Text> titleTxt, numTxt, rewardDescriptionTxt, numRewardRemainTxt; // numTxt: amount of the reward
    Ref<Image> progressImg, rewardIconImg;
    std::vector<Ref<CheckBoxAnimation>> checkBoxAnimations; // one for each ad that a reward takes

    Routine Show(RewardData reward, bool isEarned); // ends when the player goes on to the ad

    void Describe(Fields& fields) override;

private:
    void Refresh(const RewardData& reward, bool isEarned);
    Routine HandOver(RewardData reward);
};
