#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/Event.h"

// The posters that the game's backend has. Once a day, the game tells the backend how often players have seen and touched them.
namespace AdsBannerClient {
void Load(); // loads the posters in the background, unless that is done already
inline Event<> onLoaded;
// Posters with this `adsId`; those that were never touched come first.
std::vector<CloudAdsBanner> PostersFor(const std::string& place);
void CountView(const CloudAdsBanner& banner); // counts a poster once a run, however often it is seen
void ReportClick(const CloudAdsBanner& banner);
} // namespace AdsBannerClient
