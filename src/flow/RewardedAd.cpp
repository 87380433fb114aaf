#include "flow/RewardedAd.h"
#include "ads/AdsManager.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "core/util/DelayedCallHost.h"
#include "engine/Scenes.h"
#include "flow/loading/AlphaLoading.h"

// The reward of the ad that is running.
namespace {
struct Watched {
    std::function<void()> give; // empty: the reward has been given
    std::vector<std::function<void()>> afterwards;
};
} // namespace

static std::optional<Watched> watched;

static void Give() {
    if (auto give = watched ? std::exchange(watched->give, {}) : nullptr) give();
}

// ---- of the ad network
static RoutineOf<RewardedAd::Outcome> Watch(AdsManager::Running ad) {
    if (!ad) co_return RewardedAd::FAILED;
    AlphaLoading::CoverWhile(ad);
    co_yield Until([ad] { return ad->isOver || ad->outcome == RewardedAd::EARNED; });
    if (ad->outcome == RewardedAd::EARNED) Give();
    co_yield ad;
    co_return ad->outcome;
}

RoutineOf<RewardedAd::Outcome> RewardedAd::ShowOfNetwork() {
    return Watch(AdsManager::ins ? AdsManager::ins->ShowRewardedAd() : nullptr);
}

RoutineOf<RewardedAd::Outcome> RewardedAd::ShowInterstitialOfNetwork() {
    return Watch(AdsManager::ins ? AdsManager::ins->ShowRewardedInterstitialAd() : nullptr);
}

bool RewardedAd::IsOfferReady() { return AdsManager::ins && AdsManager::ins->IsRewardedInterstitialAdReady(); }
bool RewardedAd::IsThere() { return !AdsManager::ins || AdsManager::ins->HasRewardedAd(); }

// ---- for screens
static Routine ShowAndGive(std::function<void()> give, std::function<void()> otherwise) {
    struct Mark {
        explicit Mark(std::function<void()> give) { watched = {std::move(give), {}}; }

        ~Mark() { watched.reset(); }
    } mark(std::move(give));

    RewardedAd::Outcome outcome = co_await RewardedAd::Show();
    if (outcome == RewardedAd::EARNED)
        Give();
    else
        ToastManager::Instance()->showToast(Translated(outcome == RewardedAd::SKIPPED
                                                           ? "This ad is skipped"
                                                           : "No ads or network is not available, please try again later"));
    if (outcome != RewardedAd::EARNED && otherwise) otherwise();
    for (auto& action : std::exchange(watched->afterwards, {})) action();
    if (auto* loading = Scenes::Find<AlphaLoading>()) loading->EndLoading(0.5f);
}

void RewardedAd::Earn(std::function<void()> give, std::function<void()> otherwise) {
    if (!watched) DelayedCallHost::Instance()->StartRoutine(ShowAndGive(std::move(give), std::move(otherwise)));
}

bool RewardedAd::IsWatched() { return watched.has_value(); }

void RewardedAd::Afterwards(std::function<void()> action) {
    watched ? watched->afterwards.push_back(std::move(action)) : action();
}
