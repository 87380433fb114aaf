#pragma once
#include "core/Singleton.h"
#include "progression/rewards/ListRewardData.h"

// Interstitial ads earn rewards: one for every few ads, up to a daily limit. A popup before each ad shows the next reward.
class AdAccumulateRewardController : public Singleton<AdAccumulateRewardController> {
public:
    Routine OnWatchAd(); // shows the popup before an ad; ends when the player goes on to the ad
    void CountNumberTimeWatchAd();

    static int AdsPerReward();
    static int AdsSeen(); // ads that count for the next reward

protected:
    void OnInstanceCreated() override;
    void OnDestroyed() override;

private:
    void BeginDay();
    Asset<ListRewardData> listRewardData; // rewards of a day in their order; after the last one the first comes again
};
