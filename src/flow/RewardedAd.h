#pragma once
#include "engine/Routine.h"
#include <functional>

// Ads that the player watches for a reward. Whoever has the ads puts these in place.
namespace RewardedAd {
enum Outcome : int { EARNED, SKIPPED, FAILED };

inline std::function<RoutineOf<Outcome>()> Show = []() -> RoutineOf<Outcome> { co_return FAILED; };
inline std::function<bool()> IsInterstitialReady = [] { return false; }; // one that comes without being asked for
} // namespace RewardedAd
