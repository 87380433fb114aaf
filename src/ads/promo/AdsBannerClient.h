#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/Event.h"

// The game's own posters, as its backend has them. How often each was seen and touched goes back there once a day.
namespace AdsBannerClient {
void Load(); // in the background; once a run, unless nothing came
inline Event<> onLoaded;
std::vector<CloudAdsBanner> Of(const std::string& place); // an `adsId`; those that were never touched come first
void CountView(const CloudAdsBanner& banner);             // once a run
void ReportClick(const CloudAdsBanner& banner);           // at once
} // namespace AdsBannerClient
