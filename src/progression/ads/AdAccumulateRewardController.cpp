/*
 * Interstitial ads are counted here and turned into rewards. The ad event raises a stored count,
 * which stops at AdsPerReward. Interstitial::Announce runs OnWatchAd, which finds the count full,
 * resets it, grants the reward and shows the popup. A reward is thus handed over at the first
 * announcement after the ad that completed it.
 */
#include "progression/ads/AdAccumulateRewardController.h"
#include "ads/AdsManager.h"
#include "core/GameClock.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/util/KeptTemplate.h"
#include "flow/Interstitial.h"
#include "progression/ads/AdAccumulateRewardPopup.h"
#include "progression/rewards/RewardSystem.h"

COMPONENT(AdAccumulateRewardController, Component);

void AdAccumulateRewardController::OnInstanceCreated() {
    listRewardData = Resources::Load<ListRewardData>("rewards/collections/ad_accumulate_reward");
    BeginDay();
    AdsManager::onInterstitial.Add(this, &AdAccumulateRewardController::CountNumberTimeWatchAd);
    Interstitial::Announce = [this] { return OnWatchAd(); };
}

// The stored lambda holds a bare pointer to this object, so it must not outlive it.
void AdAccumulateRewardController::OnDestroyed() { Interstitial::Announce = nullptr; }

// At least 1, which keeps the range in AdsSeen valid and the popup's division by this number
// possible.
int AdAccumulateRewardController::AdsPerReward() { return std::max(1, GameConfig::NUM_AD_ACCUMULATE_PER_REWARD); }
int AdAccumulateRewardController::AdsSeen() { return std::clamp(PlayerDataKeys::GetAdAccumulateCount(), 0, AdsPerReward()); }

// Starts a new daily limit; an earned reward that wasn't taken yet remains. A stored date in the future is only corrected.
void AdAccumulateRewardController::BeginDay() {
    DateTime today = GameClock::GetNow().Date(), last = PlayerDataKeys::GetLastTimeLoginAdAccumulate().Date();
    if (last != today) PlayerDataKeys::SetLastTimeLoginAdAccumulate(today);
    if (last >= today) return;
    PlayerDataKeys::SetAdAccumulateRewardCount(0);
    // With 3 ads per reward, a count of 2 is dropped on a new day, while a full 3 is kept.
    if (AdsSeen() < AdsPerReward()) PlayerDataKeys::SetAdAccumulateCount(0);
}

void AdAccumulateRewardController::CountNumberTimeWatchAd() {
    // Ads beyond a full count aren't carried over to the next reward.
    PlayerDataKeys::SetAdAccumulateCount(std::min(AdsSeen() + 1, AdsPerReward()));
}

Routine AdAccumulateRewardController::OnWatchAd() {
    int taken = std::max(0, PlayerDataKeys::GetAdAccumulateRewardCount());
    if (taken >= GameConfig::NUM_REWARD_OF_AD_ACCUMULATE_PER_DAY) co_return;
    if (!listRewardData || listRewardData->listRewardData.empty()) co_return;
    // With 3 rewards in the list and 4 taken today, the index is 1, the second reward.
    RewardData reward = listRewardData->listRewardData[std::size_t(taken) % listRewardData->listRewardData.size()];
    bool isEarned = AdsSeen() == AdsPerReward();
    if (isEarned) { // granted first, so that closing the game loses nothing
        PlayerDataKeys::SetAdAccumulateCount(0);
        PlayerDataKeys::SetAdAccumulateRewardCount(taken + 1);
        RewardSystem::Instance()->Grant(std::vector{reward});
    }
    // The popup has to be told isEarned, because the stored count is already back at zero.
    co_await KeptTemplate<AdAccumulateRewardPopup>("Prefabs/AdAccumulateRewardScreen")->Show(reward, isEarned);
}
