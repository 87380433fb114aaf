#pragma once
#include "engine/Routine.h"
#include <functional>

// Ads that fill the screen on the way from one scene to the next.
namespace Interstitial {
RoutineOf<bool> ShowOfNetwork(bool isMain);

// Shows one if it is time for it, and ends when it has been closed; false: there was none. Those of the main kind may come more
// often.
inline std::function<RoutineOf<bool>(bool isMain)> ShowAdsAndLoading = ShowOfNetwork;
void Offer(bool isMain); // the same where nothing waits for it

inline std::function<Routine()> Announce; // what the player sees before it, if anything
bool IsDue();                             // he sees that now
} // namespace Interstitial
