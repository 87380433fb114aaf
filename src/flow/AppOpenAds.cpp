/*
 * Asks AdsManager for an app-open ad at launch and when the player returns. Load reports the
 * launch and waits for the ad, ShowIfAvailable asks for it, and OnPaused compares the time of
 * leaving with that of the last web page. Without an AdsManager, nothing is shown.
 */
#include "flow/AppOpenAds.h"
#include "ads/AdsManager.h"
#include "core/PlayMode.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/platform/Browser.h"
#include "flow/Interstitial.h"
#include "flow/loading/SceneLoading.h"

COMPONENT(AppOpenAds, Component);

RoutineOf<bool> AppOpenAds::Load() {
    Ref<AdsManager> ads = AdsManager::ins;
    if (ads) ads->OnLaunchCounted();
    co_yield Until([ads] { return !ads || !ads->IsAppOpenOnItsWay(); });
    co_return ads && ads->HasAppOpen();
}

void AppOpenAds::ShowIfAvailable() {
    if (auto& ads = AdsManager::ins) ads->ShowAppOpen(true);
}

void AppOpenAds::HoldBack() {
    if (auto& ads = AdsManager::ins) ads->pacing.lastTimeShowAppOpenAd = Time::real;
}

void AppOpenAds::OnPaused(bool isAway) {
    constexpr double ON_THE_WAY = 3; // seconds from a touch until the web page has opened
    if (isAway) {
        leftAt = Time::real;
        return;
    }
    // A page opened at 100 explains leaving at 102, but not at 103 or later.
    bool hasSeenPage = pageOpenedAt <= leftAt && leftAt < pageOpenedAt + ON_THE_WAY;
    bool isBusy = PlayMode::IsScene(Scenes::ActiveName()) || SceneLoading::IsAnyShown() || Interstitial::IsAnnounced();
    if (auto& ads = AdsManager::ins; ads && !hasSeenPage && !isBusy) ads->ShowAppOpen(false);
}
