#pragma once
#include "ads/FullScreenAd.h"
#include <functional>

// Ads that the player watches for a reward.
namespace RewardedAd {
using Outcome = FullScreenAd::Outcome;
using enum FullScreenAd::Outcome;

RoutineOf<Outcome> ShowOfNetwork();
RoutineOf<Outcome> ShowInterstitialOfNetwork();
bool IsOfferReady();

inline std::function<RoutineOf<Outcome>()> Show = ShowOfNetwork;
inline std::function<RoutineOf<Outcome>()> ShowInterstitial = ShowInterstitialOfNetwork; // of the kind that comes unasked, if any
inline std::function<bool()> IsInterstitialReady = IsOfferReady;

bool IsThere(); // else nothing is offered for one

// Shows one and gives what it is watched for, or tells the player why he gets nothing. The reward is his as soon as he has earned
// it, while the ad is still there, and also if the screen that asked has gone meanwhile, so `give` must not need it. Without one,
// `otherwise` is called.
void Earn(std::function<void()> give, std::function<void()> otherwise = {});
bool IsWatched();                              // it hides whatever changes on the screen
void Afterwards(std::function<void()> action); // within `give`: what is to be seen, once the ad has gone
} // namespace RewardedAd
