#include "flow/RewardedAd.h"
#include "ads/AdsManager.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "core/util/DelayedCallHost.h"
#include "engine/Scenes.h"
#include "flow/loading/AlphaLoading.h"

// ---- of the ad network
RoutineOf<RewardedAd::Outcome> RewardedAd::ShowOfNetwork() {
    AdsManager::Running ad = AdsManager::ins ? AdsManager::ins->ShowRewardedAd() : nullptr;
    if (!ad) co_return FAILED;
    AlphaLoading::CoverWhile(ad);
    co_yield ad;
    co_return ad->outcome;
}
bool RewardedAd::IsOfferReady() { return AdsManager::ins && AdsManager::ins->IsRewardedInterstitialAdReady(); }

// ---- for screens
static bool isShowing = false;

static Routine ShowAndGive(std::function<void()> give, std::function<void()> otherwise) {
    struct Mark {
        Mark() { isShowing = true; }
        ~Mark() { isShowing = false; }
    } mark;
    RewardedAd::Outcome outcome = co_await RewardedAd::Show();
    if (outcome == RewardedAd::EARNED)
        give();
    else
        ToastManager::Instance()->showToast(Translated(outcome == RewardedAd::SKIPPED
                                                           ? "This ad is skipped"
                                                           : "No ads or network is not available, please try again later"));
    if (outcome != RewardedAd::EARNED && otherwise) otherwise();
    if (auto* loading = Scenes::Find<AlphaLoading>()) loading->EndLoading(0.5f);
}
void RewardedAd::Earn(std::function<void()> give, std::function<void()> otherwise) {
    if (!isShowing) DelayedCallHost::Instance()->Run(ShowAndGive(std::move(give), std::move(otherwise)));
}
