#pragma once
#include "ads/FullScreenAd.h"
#include <functional>

// Ads that the player watches for a reward.
namespace RewardedAd {
using Outcome = FullScreenAd::Outcome;
using enum FullScreenAd::Outcome;

// ---- ads of the ad network, unless a test replaces these functions
RoutineOf<Outcome> ShowOfNetwork();
RoutineOf<Outcome> ShowInterstitialOfNetwork();
bool IsInterstitialOfNetworkReady();
inline std::function<RoutineOf<Outcome>()> Show = ShowOfNetwork; // shows the ad that the player has asked for
inline std::function<RoutineOf<Outcome>()> ShowInterstitial = ShowInterstitialOfNetwork; // ad of an offer that came unasked
inline std::function<bool()> IsInterstitialReady = IsInterstitialOfNetworkReady;

bool IsAvailable(); // false: the game has no ads for rewards, and should offer nothing for them

// Shows an ad, and calls `give` as soon as the player has earned the reward. Without a reward, the player is told why, and
// `otherwise` is called. `give` must not need the screen that asked: the ad may still be open, and the screen gone.
void Earn(std::function<void()> give, std::function<void()> otherwise = {});
bool IsWatched(); // the player is watching an ad for a reward, which hides the screen
// For use in `give`: calls the action when the ad has closed, so that the player sees what it does.
void OnceClosed(std::function<void()> action);
} // namespace RewardedAd
