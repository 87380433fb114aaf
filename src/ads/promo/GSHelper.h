#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/Routine.h"

// The older source of posters: a service for many games, a file in a store, or a hosted configuration. Its addresses and keys are
// secrets: BANNER_KEY, BANNER_STAGE, BANNER_DOMAIN, BANNER_CREDENTIAL and BANNER_SECRET; BANNER_STORE; BANNER_CONFIG. Without
// them there are no posters.
namespace GSHelper {
RoutineOf<std::vector<CloudAdsBanner>> RQGetAdsData();

// Counts touches by day, with the public service BANNER_COUNTER. BANNER_CLOCK tells the day.
Routine CountClick(std::string place);

// The `adsId` of a poster for a week that the catalogue lacks. Its `screenId` is the week's name.
inline constexpr char WEEK[] = "week";
} // namespace GSHelper
