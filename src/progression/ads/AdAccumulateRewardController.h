#pragma once
#include "core/Singleton.h"
#include "progression/rewards/ListRewardData.h"

// Ads that come by themselves count for something: after some of them the player gets a reward, and before each he sees which one
// is next. There are only so many a day.
class AdAccumulateRewardController : public Singleton<AdAccumulateRewardController> {
public:
    Routine OnWatchAd(); // until the player goes on to the ad
    void CountNumberTimeWatchAd();

    static int AdsPerReward();
    static int AdsSeen(); // for the next reward

protected:
    void OnInstanceCreated() override;
    void OnDestroyed() override;

private:
    void BeginDay();
    Asset<ListRewardData> listRewardData; // one after another, and again from the first one
};
