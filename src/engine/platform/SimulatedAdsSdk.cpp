/*
 * Acts out ads without showing any: calls queue their news in untold, and DeliverNews passes them
 * on later, in the same order.
 */
#include "engine/platform/SimulatedAdsSdk.h"
#include "engine/ui/Canvas.h"
#include <utility>

void SimulatedAdsSdk::DeliverNews() {
    // The list is emptied first, so news that a callback causes, say by loading the next ad, wait
    // for the next call.
    for (auto& [kind, news, error] : std::exchange(untold, {}))
        if (onNews) onNews(kind, news, error);
}

void SimulatedAdsSdk::Load(Kind kind, const std::string& unit) {
    isLoaded[kind] = hasAds[kind];
    units += unit + " ";
    if (hasAds[kind])
        Tell(kind, LOADED);
    else
        Tell(kind, NOT_LOADED, "there is none");
}

void SimulatedAdsSdk::Show(Kind kind) {
    if (kind >= BANNER) return Play(kind);
    isLoaded[kind] = false;
    if (answer == FAIL) return Tell(kind, NOT_SHOWN, "it was told to fail");
    // NEVER_COME gives no news at all, while NEVER_GO tells OPENED but not CLOSED.
    if (answer == NEVER_COME) return;
    Tell(kind, OPENED);
    if (answer != NEVER_GO) Play(kind);
}

void SimulatedAdsSdk::Play(Kind kind) {
    if (kind >= BANNER) return;
    // The reward is told before the end; after SKIP, there is only CLOSED.
    if ((kind == REWARDED || kind == REWARDED_INTERSTITIAL) && answer == SUCCEED) Tell(kind, EARNED);
    Tell(kind, CLOSED);
}

void SimulatedAdsSdk::Drop(Kind kind) {
    std::erase_if(untold, [kind](auto& news) { return std::get<Kind>(news) == kind; });
}

float SimulatedAdsSdk::BannerHeight(Kind kind) const { return isLoaded[kind] ? 100 * Canvas::PixelsPerUnit() : 0; }
