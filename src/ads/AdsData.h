#pragma once
#include "engine/platform/AdsSdk.h"

// The ids by which the ad network knows the game's ads, from the content's file "AndroidAdsData.json". The remote configuration
// can replace most of these ids.
namespace AdsData {
std::string UnitId(AdsSdk::Kind kind);
std::string MediationAppKey(); // the game's key for a library that mediates between ad networks
} // namespace AdsData
