#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/Routine.h"

// The older source of posters. The configuration chooses one of three places, whose addresses and keys are secrets:
//
//   a service for many games   BANNER_KEY, BANNER_STAGE, BANNER_DOMAIN, BANNER_CREDENTIAL, BANNER_SECRET
//   a file in a store          BANNER_STORE
//   a hosted configuration     BANNER_CONFIG
namespace GSHelper {
RoutineOf<std::vector<CloudAdsBanner>> RQGetAdsData(); // all posters; empty: the place has no address, or there was no answer

// Counts a touch of a poster at this place. The secrets BANNER_COUNTER and BANNER_CLOCK are addresses of public services that
// count touches by day, and that tell the day.
Routine CountClick(std::string place);

// The `adsId` of a poster for a week that the catalogue lacks. Its `screenId` is the week's name.
inline constexpr char WEEK[] = "week";
} // namespace GSHelper
