#include "ads/MediationAdsSdk.h"
#include "ads/AdsData.h"
#include "engine/Log.h"
#include "engine/platform/Screen.h"

void MediationAdsSdk::Start() {
    appKey = AdsData::MediationAppKey();
    LogInfo("ads come by mediation, for the app ", appKey);
    PanelAdsSdk::Start();
}

void MediationAdsSdk::Load(Kind kind, const std::string& unit) {
    if (kind != REWARDED_INTERSTITIAL) return PanelAdsSdk::Load(kind, unit);
    hasAds[kind] = hasAds[REWARDED]; // both kinds are the same ads here
    PanelAdsSdk::Load(kind, AdsData::UnitId(REWARDED));
}

float MediationAdsSdk::BannerHeight(Kind kind) const {
    constexpr float SHAPE = 0.15625f; // the banner's height divided by the screen's width
    return PanelAdsSdk::BannerHeight(kind) > 0 ? SHAPE * Screen::Width() : 0;
}
