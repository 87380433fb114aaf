/*
 * Counts down three seconds and then plays a rewarded ad, with its own object already inactive. A
 * closed ad, a press on Skip and a missing ad all lead to End, which stores the outcome, hides the
 * object and raises one of two events. Activating the object again starts a new offer.
 */
#include "flow/RewardFullAutoShow.h"
#include "core/ui/TimeCountDown.h"
#include "core/util/DelayedCallHost.h"

COMPONENT(RewardFullAutoShow, Component);

void RewardFullAutoShow::Describe(Fields& fields) {
    fields(FIELD(onAutoRun))(FIELD(onSkip))(FIELD(txtCountDown));
    fields.Command("ShowAdsReward", &RewardFullAutoShow::ShowAdsReward).Command("Skip", &RewardFullAutoShow::Skip);
}

void RewardFullAutoShow::OnEnabled() {
    constexpr int SECONDS = 3;
    showing.Stop(); // the ad of an earlier offer must not end this one
    txtCountDown->StartRun(SECONDS, [this] { ShowAdsReward(); });
    // Comes after StartRun, because End deactivates the object and OnDisabled then stops the
    // countdown.
    if (!RewardedAd::IsInterstitialReady()) End(RewardedAd::FAILED);
}

void RewardFullAutoShow::OnDisabled() { txtCountDown->Stop(); }

void RewardFullAutoShow::ShowAdsReward() {
    if (showing.IsRunning()) return;
    object->SetActive(false);
    showing = DelayedCallHost::Instance()->StartRoutine(AwaitReward(Ref<RewardFullAutoShow>(this)));
}

Routine RewardFullAutoShow::AwaitReward(Ref<RewardFullAutoShow> offer) {
    RewardedAd::Outcome how = co_await RewardedAd::ShowInterstitial();
    // The object may be gone by the time the ad has closed.
    if (offer) offer->End(how);
}

void RewardFullAutoShow::Skip() { End(RewardedAd::SKIPPED); }

void RewardFullAutoShow::End(RewardedAd::Outcome how) {
    outcome = how;
    // Hidden before the event, so a handler can activate the object for another offer.
    object->SetActive(false);
    (how == RewardedAd::EARNED ? onAutoRun : onSkip).Raise();
}
