#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/Event.h"

// The posters that the game's backend has. Once a day the backend gets the number of times that each was seen and touched.
namespace AdsBannerClient {
void Load(); // in the background; does nothing if posters are loaded already
inline Event<> onLoaded;
std::vector<CloudAdsBanner> Of(const std::string& place); // for an `adsId`; posters that were never touched come first
void CountView(const CloudAdsBanner& banner);             // counts each poster once a run
void ReportClick(const CloudAdsBanner& banner);
} // namespace AdsBannerClient
