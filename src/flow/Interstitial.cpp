/*
 * Runs an ad of the network in a fixed order: the announcement plays to its end, then the ad is
 * started, covered by AlphaLoading and awaited. IsAnnounced is true only during the first of these
 * steps. If no ad starts, the result is false.
 */
#include "flow/Interstitial.h"
#include "ads/AdsManager.h"
#include "core/util/DelayedCallHost.h"
#include "flow/loading/AlphaLoading.h"

static int announced = 0; // calls of Announce that are running

static Routine AnnounceAd() {
    // The destructor lowers the count, so it stays right even if the routine is destroyed while it
    // waits.
    struct Mark {
        Mark() { announced++; }

        ~Mark() { announced--; }
    } mark;

    co_await Interstitial::Announce();
}

bool Interstitial::IsAnnounced() { return announced > 0; }

RoutineOf<bool> Interstitial::ShowOfNetwork(bool isMain) {
    Ref<AdsManager> ads = AdsManager::ins;
    if (ads && Announce && ads->IsInterstitialShowable(isMain)) co_await AnnounceAd();
    AdsManager::RunningAd ad = ads ? ads->ShowAdsAndLoading(isMain) : nullptr;
    if (!ad) co_return false;
    AlphaLoading::CoverWhile(ad);
    co_yield ad;
    co_return ad->outcome != FullScreenAd::FAILED;
}

static Routine ShowAd(bool isMain) { co_await Interstitial::Show(isMain); }
void Interstitial::ShowUnawaited(bool isMain) { DelayedCallHost::Instance()->StartRoutine(ShowAd(isMain)); }
