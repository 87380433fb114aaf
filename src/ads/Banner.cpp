/*
 * Passes both calls on to AdsManager, and does nothing without one.
 */
#include "ads/Banner.h"
#include "ads/AdsManager.h"

void Banner::Show() {
    if (auto& ads = AdsManager::ins) ads->showBannerView();
}

void Banner::Hide(bool isAlways) {
    if (auto& ads = AdsManager::ins) ads->hideBannerView(isAlways);
}
