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
inline std::function<RoutineOf<Outcome>()> ShowInterstitial = ShowInterstitialOfNetwork; // for offers that come unasked
inline std::function<bool()> IsInterstitialReady = IsOfferReady;

bool IsThere(); // false: nothing should be offered for an ad

// Shows an ad, and calls `give` as soon as the player has earned the reward. Without a reward, the player is told why, and
// `otherwise` is called. `give` must not need the screen that asked: the ad may still be open, and the screen gone.
void Earn(std::function<void()> give, std::function<void()> otherwise = {});
bool IsWatched(); // an ad for a reward is running, and hides the screen
// For use in `give`: calls the action when the ad has closed, so that the player sees what it does.
void Afterwards(std::function<void()> action);
} // namespace RewardedAd
