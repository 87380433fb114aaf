#pragma once
#include "engine/Component.h"
#include "match/GachaItemData.h"

class Image;
class Slider;
class Text;

// What a song has earned, on its result. For an ad the coins are multiplied once: by as much as the swinging bar stands at when
// the player asks for it.
class CoinRewardInfo : public Component {
public:
    Ref<Text> coinText;
    Ref<Text> timesText;                     // shown where a skill has multiplied them
    Ref<Text> boostCoinText, boostCoinText2; // what the bar stands at; the second one may be missing
    Ref<SceneObject> boostCoinButton;
    Ref<Slider> boostCoinSlider; // 0 to 1
    Event<> OnBoostCoinCallback;
    int numCoinBoosted = 0; // the coins that the ad has added

    std::vector<Ref<SceneObject>> listItemReward; // places for tickets of gachas, with the next two
    std::vector<Ref<Image>> listItemRewardIcon;
    std::vector<Ref<Text>> listItemRewardNum;
    Ref<SceneObject> buttonGacha;

    void SetInfo(int coins, int xCoinTimes); // which the player has by now; the second is counted in already
    void SetItemRewardInfo(const std::vector<GachaItemData>& items);
    void OnBoostCoin();

    void Describe(Fields& fields) override;

private:
    float Rate() const; // that the bar stands at
    void StartSwing();
    void Show(int shown);
    void ShowBoosted(int added);

    int coins = 0;
    bool isBoosted = false;
};
