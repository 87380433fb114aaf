#pragma once
#include "engine/Component.h"
#include "match/GachaItemData.h"

class Image;
class Slider;
class Text;

// The coins and tickets that a song has earned, on its result. An ad multiplies the coins once, by the factor at which a swinging
// bar stands when the player asks for it.
class CoinRewardInfo : public Component {
public:
    Ref<Text> coinText;
    Ref<Text> timesText;                     // factor of a skill; hidden if there is none
    Ref<Text> boostCoinText, boostCoinText2; // factor at which the bar stands; boostCoinText2 is optional
    Ref<SceneObject> boostCoinButton;
    Ref<Slider> boostCoinSlider; // value from 0 to 1
    Event<> OnBoostCoinCallback;
    int numCoinBoosted = 0; // coins that the ad has added

    std::vector<Ref<SceneObject>> listItemReward; // one for each kind of gacha ticket, with an icon and a number
    std::vector<Ref<Image>> listItemRewardIcon;
    std::vector<Ref<Text>> listItemRewardNum;
    Ref<SceneObject> buttonGacha;

    void SetInfo(int coins, int xCoinTimes); // coins: owned already, and multiplied by xCoinTimes
    void SetItemRewardInfo(const std::vector<GachaItemData>& items);
    void OnBoostCoin();

    void Describe(Fields& fields) override;

private:
    float Rate() const; // factor at which the bar stands
    void StartSwing();
    void Show(int shown);
    void ShowBoosted(int added);

    int coins = 0;
    bool isBoosted = false;
};
