#pragma once
#include "engine/platform/AdsSdk.h"

// Under which names the ad network knows the game's ads. They lie in the content as "AndroidAdsData"; the remote configuration
// can replace most of them, from the next request on.
namespace AdsData {
std::string UnitId(AdsSdk::Kind kind);
std::string MediationAppKey(); // under which a library that mediates between networks knows the game
} // namespace AdsData
