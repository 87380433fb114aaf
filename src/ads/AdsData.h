#pragma once
#include "engine/platform/AdsSdk.h"

// The ids by which the ad network knows the game's ads. The content has them in "AndroidAdsData"; the remote configuration can
// replace most of them, from the next request on.
namespace AdsData {
std::string UnitId(AdsSdk::Kind kind);
std::string MediationAppKey(); // the game's key for a library that mediates between ad networks
} // namespace AdsData
