#include "engine/platform/SimulatedAdsSdk.h"
#include "engine/ui/Canvas.h"
#include <utility>

void SimulatedAdsSdk::DeliverNews() {
    for (auto& [kind, news, error] : std::exchange(since, {}))
        if (onNews) onNews(kind, news, error);
}
void SimulatedAdsSdk::Load(Kind kind, const std::string& unit) {
    isLoaded[kind] = hasAds[kind];
    units += unit + " ";
    hasAds[kind] ? Tell(kind, LOADED) : Tell(kind, NOT_LOADED, "there is none");
}
void SimulatedAdsSdk::Show(Kind kind) {
    if (kind >= BANNER) return Play(kind);
    isLoaded[kind] = false;
    answer == FAIL ? Tell(kind, NOT_SHOWN, "it was told to fail") : Play(kind);
}
void SimulatedAdsSdk::Play(Kind kind) {
    if (kind >= BANNER) return;
    if (kind != INTERSTITIAL && answer == SUCCEED) Tell(kind, EARNED);
    Tell(kind, CLOSED);
}
float SimulatedAdsSdk::BannerHeight(Kind kind) const { return isLoaded[kind] ? 100 * Canvas::PixelsPerUnit() : 0; }
