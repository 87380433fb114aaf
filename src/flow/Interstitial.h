#pragma once
#include "engine/Routine.h"
#include <functional>

// Ads that fill the screen on the way from one scene to the next.
namespace Interstitial {
RoutineOf<bool> ShowOfNetwork(bool isMain);

// Shows an ad if it is time for one, and ends when the ad is closed. False: there was none. isMain: an ad between songs, which
// may come more often.
inline std::function<RoutineOf<bool>(bool isMain)> ShowAdsAndLoading = ShowOfNetwork;
void Offer(bool isMain); // shows an ad for callers that don't wait

inline std::function<Routine()> Announce; // shows the player something before the ad; may be empty
bool IsDue();                             // Announce is running
} // namespace Interstitial
