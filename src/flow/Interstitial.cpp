#include "flow/Interstitial.h"
#include "ads/AdsManager.h"
#include "core/util/DelayedCallHost.h"
#include "flow/loading/AlphaLoading.h"

RoutineOf<bool> Interstitial::ShowOfNetwork(bool isMain) {
    AdsManager::Running ad = AdsManager::ins ? AdsManager::ins->ShowAdsAndLoading(isMain) : nullptr;
    if (!ad) co_return false;
    AlphaLoading::CoverWhile(ad);
    co_yield ad;
    co_return true;
}
static Routine ShowAd(bool isMain) { co_await Interstitial::ShowAdsAndLoading(isMain); }
void Interstitial::Offer(bool isMain) { DelayedCallHost::Instance()->Run(ShowAd(isMain)); }
