#pragma once
#include "engine/Routine.h"
#include <functional>

// Ads that the player watches for a reward. Whoever has the ads puts these in place.
namespace RewardedAd {
enum Outcome : int { EARNED, SKIPPED, FAILED };

inline std::function<RoutineOf<Outcome>()> Show = []() -> RoutineOf<Outcome> { co_return FAILED; };
inline std::function<bool()> IsInterstitialReady = [] { return false; }; // one that comes without being asked for

// Shows one and gives what it is watched for, or tells the player why he gets nothing. The reward is his even if the screen that
// asked has gone meanwhile, so `give` must not need it.
void Earn(std::function<void()> give);
} // namespace RewardedAd
