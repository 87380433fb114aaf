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
    Ref<Text> timesText;                     // factor by which a singer's skill has multiplied the coins; hidden without one
    Ref<Text> boostCoinText, boostCoinText2; // factor that an ad would bring at this moment; boostCoinText2 may be missing
    Ref<SceneObject> boostCoinButton;
    Ref<Slider> boostCoinSlider; // the swinging bar; from 0 to 1
    Event<> OnBoostCoinCallback; // an ad has multiplied the coins
    int numCoinBoosted = 0;      // coins that the ad has added

    std::vector<Ref<SceneObject>> listItemReward; // one place for each kind of ticket, with an icon and a number
    std::vector<Ref<Image>> listItemRewardIcon;
    std::vector<Ref<Text>> listItemRewardNum;
    Ref<SceneObject> buttonGacha;

    void SetInfo(int coins, int xCoinTimes); // coins: what the song has brought, already multiplied by xCoinTimes
    void SetItemRewardInfo(const std::vector<GachaItemData>& items);
    void OnBoostCoin();

    void Describe(Fields& fields) override;

private:
    float Rate() const; // factor on the coins where the bar stands
    void StartSwing();
    void Show(int shown);
    void ShowBoosted(int added);

    int coins = 0;
    bool isBoosted = false;
};
