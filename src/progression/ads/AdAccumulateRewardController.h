#pragma once
#include "core/Singleton.h"
#include "progression/rewards/ListRewardData.h"

// Interstitial ads earn rewards: one for every few ads, up to a daily limit. A popup before each ad shows the next reward.
class AdAccumulateRewardController : public Singleton<AdAccumulateRewardController> {
public:
    Routine OnWatchAd(); // ends when the player goes on to the ad
    void CountNumberTimeWatchAd();

    static int AdsPerReward();
    static int AdsSeen(); // since the last reward

protected:
    void OnInstanceCreated() override;
    void OnDestroyed() override;

private:
    void BeginDay();
    Asset<ListRewardData> listRewardData; // given in this order, then from the first one again
};
