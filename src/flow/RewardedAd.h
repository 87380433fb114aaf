#pragma once
#include "ads/FullScreenAd.h"
#include <functional>

// Ads that the player watches for a reward.
namespace RewardedAd {
using Outcome = FullScreenAd::Outcome;
using enum FullScreenAd::Outcome;

RoutineOf<Outcome> ShowOfNetwork();
bool IsOfferReady();

inline std::function<RoutineOf<Outcome>()> Show = ShowOfNetwork;
inline std::function<bool()> IsInterstitialReady = IsOfferReady; // one that comes without being asked for

// Shows one and gives what it is watched for, or tells the player why he gets nothing. The reward is his even if the screen that
// asked has gone meanwhile, so `give` must not need it. Without one, `otherwise` is called.
void Earn(std::function<void()> give, std::function<void()> otherwise = {});
} // namespace RewardedAd
