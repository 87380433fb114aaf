/*
 * Shows what a song has earned and lets an ad add to it. SetInfo shows the coins and, if an ad can
 * be offered, sets the bar swinging; OnBoostCoin stops it, works out the extra coins from Rate and
 * asks for the ad. The coins go to the player's data first, and ShowBoosted updates the panel
 * after the ad has closed. From then on isBoosted rules out another boost.
 */
#include "progression/coins/CoinRewardInfo.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/util/TextUtility.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "flow/RewardedAd.h"
#include <cmath>

COMPONENT(CoinRewardInfo, Component);

void CoinRewardInfo::Describe(Fields& fields) {
    fields(FIELD(coinText))(FIELD(timesText))(FIELD(boostCoinText))(FIELD(boostCoinText2))(FIELD(boostCoinButton))(
        FIELD(boostCoinSlider))(FIELD(OnBoostCoinCallback))(FIELD(listItemReward))(FIELD(listItemRewardIcon))(
        FIELD(listItemRewardNum))(FIELD(buttonGacha));
    fields.Command("OnBoostCoin", &CoinRewardInfo::OnBoostCoin);
}

void CoinRewardInfo::SetInfo(int earned, int xCoinTimes) {
    SetShown(timesText, xCoinTimes > 1);
    if (timesText) timesText->text = Join("x", xCoinTimes);
    Show(isBoosted ? int(std::floor(GameConfig::COIN_BOOST_RATE_BY_ADS * earned)) : earned);
    // Without rates there must be no offer: Rate() would have no element to pick, and at() would
    // throw.
    bool canBoost = !isBoosted && GameConfig::GET_MORE_COIN_BY_ADS_ENABLE >= 1 && RewardedAd::IsAvailable() &&
                    !GameConfig::LIST_COIN_BOOST_RATE_BY_ADS.empty();
    SetShown(boostCoinButton, canBoost);
    if (canBoost) StartSwing();
}

void CoinRewardInfo::Show(int shown) {
    coins = shown;
    coinText->text = "+" + TextUtility::FormatThousands(coins);
}

void CoinRewardInfo::SetItemRewardInfo(const std::vector<GachaItemData>& items) {
    // The three lists belong together by index. Items beyond the last place are not shown.
    for (std::size_t i = 0; i < listItemReward.size(); i++) {
        SetShown(listItemReward[i], i < items.size());
        if (i >= items.size()) continue;
        listItemRewardIcon.at(i)->sprite = items[i].itemMaster->icon;
        listItemRewardNum.at(i)->text = Join("x", items[i].num);
    }
    SetShown(buttonGacha, !items.empty());
}

// ---- the swinging bar
float CoinRewardInfo::Rate() const {
    const auto& rates = GameConfig::LIST_COIN_BOOST_RATE_BY_ADS;
    // Splits the bar into equal bands, one for each rate. With four rates, 0.6 gives 2.4 and so
    // index 2; the far end gives 4, which min brings back to 3.
    auto band = std::size_t(std::max(0.f, boostCoinSlider->value) * rates.size());
    return float(rates.at(std::min(band, rates.size() - 1)));
}

void CoinRewardInfo::StartSwing() {
    KillTweens(boostCoinSlider.Get());
    auto swing = [this](float to) {
        boostCoinSlider->SetValue(to);
        for (auto& text : {boostCoinText, boostCoinText2})
            if (text) text->text = "x" + TextUtility::FormatDecimal(Rate());
    };
    swing(0);
    Tween(boostCoinSlider, swing, 0, 1, 1.5f).With(Ease::IN_OUT_SINE).Loops(-1, true);
}

void CoinRewardInfo::ShowBoosted(int added) {
    isBoosted = true;
    numCoinBoosted = added;
    SetShown(boostCoinButton, false);
    Show(coins + added);
    // Raised last, so that listeners find the new sum and numCoinBoosted in place.
    OnBoostCoinCallback.Raise();
}

void CoinRewardInfo::OnBoostCoin() {
    if (isBoosted) return;
    KillTweens(boostCoinSlider.Get());
    // The plain earnings are already counted, so only the surplus is added: 200 coins at a rate of
    // 2.5 bring 300 more, 500 in all. Fractions are cut off.
    int added = int((Rate() - 1) * coins);
    // Holds the panel by Ref and the number by value, so the coins are still credited if the panel
    // is gone by then; just the display is skipped.
    auto give = [panel = Ref<CoinRewardInfo>(this), added] {
        PlayerDataKeys::AddPlayerCoin(added);
        Analytics::LogDesignEvent("Coin:GetMore:WatchAds");
        RewardedAd::OnceClosed([panel, added] {
            if (panel) panel->ShowBoosted(added);
        });
    };
    RewardedAd::Earn(give, [panel = Ref<CoinRewardInfo>(this)] {
        if (panel) panel->StartSwing();
    });
}
