#pragma once
#include "engine/Component.h"

class CheckBoxAnimation;
class Image;
class Sheet;
class Text;
struct RewardData;

// Says before an ad what it counts for, or hands over what the ads before it have earned.
class AdAccumulateRewardPopup : public Component {
public:
    Ref<Sheet> container;
    Ref<Text> titleTxt, numTxt, rewardDescriptionTxt, numRewardRemainTxt; // numTxt: how much of the reward
    Ref<Image> progressImg, rewardIconImg;
    std::vector<Ref<CheckBoxAnimation>> checkBoxAnimations; // one for each ad

    Routine Show(RewardData reward, bool isEarned); // until the player goes on

    void Describe(Fields& fields) override;

private:
    void Refresh(const RewardData& reward, bool isEarned);
    Routine HandOver(RewardData reward);
};
