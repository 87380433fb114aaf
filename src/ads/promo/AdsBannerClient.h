#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/Routine.h"

// The game's own posters, as its backend has them. How often each was seen and touched goes back there once a day.
namespace AdsBannerClient {
void Load();                                         // in the background; once a run, unless nothing came
std::vector<CloudAdsBanner> Of(const std::string& place); // an `adsId`; those that were never touched come first
void CountView(const CloudAdsBanner& banner);        // once a run
void ReportClick(const CloudAdsBanner& banner);      // at once

// None: nobody has answered. For Load.
RoutineOf<std::optional<CloudAdsBannerCollection>> FetchBanners();
} // namespace AdsBannerClient
