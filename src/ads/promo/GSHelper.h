#pragma once
#include "ads/promo/CloudAdsBanner.h"
#include "engine/Routine.h"

// The older source of the game's own posters: a service for many games, or a file in a store, or a hosted configuration. Its
// addresses and keys are secrets: BANNER_KEY, BANNER_STAGE, BANNER_DOMAIN, BANNER_CREDENTIAL and BANNER_SECRET; BANNER_STORE;
// BANNER_CONFIG. Where they aren't set there is none.
namespace GSHelper {
RoutineOf<std::vector<CloudAdsBanner>> RQGetAdsData();

// Touches are counted by a public service, BANNER_COUNTER, for each day by the clock of BANNER_CLOCK.
Routine CountClick(std::string place);

// A poster for a week that the catalogue lacks hangs here; its `screenId` is the week's name.
inline constexpr char WEEK[] = "week";
} // namespace GSHelper
