/*
 * Runs an ad and hands out its reward once, if possible while the ad is still open. Earn starts
 * ShowAndGive, which keeps the reward in `watched` and awaits Show; Watch calls GiveOnce as soon
 * as the reward is earned. Actions collected by OnceClosed run after the ad. `watched` lives as
 * long as ShowAndGive does, and so limits Earn to one ad at a time.
 */
#include "flow/RewardedAd.h"
#include "ads/AdsManager.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "core/util/DelayedCallHost.h"
#include "engine/Scenes.h"
#include "flow/loading/AlphaLoading.h"

namespace {
// The reward of the ad that is running.
struct Watched {
    std::function<void()> give;                    // empty: the reward has been given
    std::vector<std::function<void()>> afterwards; // called when the ad has closed
};
} // namespace

static std::optional<Watched> watched;

static void GiveOnce() {
    // Nothing is stored for an ad started through ShowInterstitial alone; its caller acts on the
    // returned outcome.
    if (!watched || !watched->give) return;
    // Emptied before the call, so a second GiveOnce finds nothing, even from within `give`.
    auto give = std::exchange(watched->give, {});
    give();
}

// ---- ads of the ad network
static RoutineOf<RewardedAd::Outcome> Watch(AdsManager::RunningAd ad) {
    if (!ad) co_return RewardedAd::FAILED;
    AlphaLoading::CoverWhile(ad);
    // isOver ends the wait when the ad closes without a reward.
    co_yield Until([ad] { return ad->isOver || ad->outcome == RewardedAd::EARNED; });
    if (ad->outcome == RewardedAd::EARNED) GiveOnce();
    co_yield ad;
    co_return ad->outcome;
}

RoutineOf<RewardedAd::Outcome> RewardedAd::ShowOfNetwork() {
    return Watch(AdsManager::ins ? AdsManager::ins->ShowRewardedAd() : nullptr);
}

RoutineOf<RewardedAd::Outcome> RewardedAd::ShowInterstitialOfNetwork() {
    return Watch(AdsManager::ins ? AdsManager::ins->ShowRewardedInterstitialAd() : nullptr);
}

bool RewardedAd::IsInterstitialOfNetworkReady() { return AdsManager::ins && AdsManager::ins->IsRewardedInterstitialAdReady(); }
bool RewardedAd::IsAvailable() { return !AdsManager::ins || AdsManager::ins->HasRewardedAd(); }

// ---- for screens
static Routine ShowAndGive(std::function<void()> give, std::function<void()> otherwise) {
    struct Mark {
        explicit Mark(std::function<void()> give) { watched = {std::move(give), {}}; }

        ~Mark() { watched.reset(); }
    } mark(std::move(give));

    RewardedAd::Outcome outcome = co_await RewardedAd::Show();
    if (outcome == RewardedAd::EARNED) {
        // Does nothing if Watch has given the reward already. With a replaced Show that only
        // returns EARNED, the reward is given here.
        GiveOnce();
    } else {
        ToastManager::Instance()->showToast(Translated(outcome == RewardedAd::SKIPPED
                                                           ? "This ad is skipped"
                                                           : "No ads or network is not available, please try again later"));
        if (otherwise) otherwise();
    }
    for (auto& action : std::exchange(watched->afterwards, {})) action();
    if (auto* loading = Scenes::Find<AlphaLoading>()) loading->EndLoading(0.5f);
}

void RewardedAd::Earn(std::function<void()> give, std::function<void()> otherwise) {
    // While one ad is being watched, another call is dropped, and neither of its callbacks runs.
    if (!watched) DelayedCallHost::Instance()->StartRoutine(ShowAndGive(std::move(give), std::move(otherwise)));
}

bool RewardedAd::IsWatched() { return watched.has_value(); }

void RewardedAd::OnceClosed(std::function<void()> action) {
    if (watched)
        watched->afterwards.push_back(std::move(action));
    else
        action();
}
