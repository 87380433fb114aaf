#pragma once
#include "engine/Routine.h"
#include <functional>

// Ads that fill the screen on the way from one scene to the next.
namespace Interstitial {
RoutineOf<bool> ShowOfNetwork(bool isMain); // what Show does, unless a test replaces it

// Shows an ad if it is time for one, and waits until the ad is closed. False: no ad was shown. isMain: an ad between songs, which
// may come more often.
inline std::function<RoutineOf<bool>(bool isMain)> Show = ShowOfNetwork;
void ShowUnawaited(bool isMain); // shows an ad if it is time for one, without making the caller wait

inline std::function<Routine()> Announce; // shows the player something before each of these ads; may be empty
bool IsAnnounced();                       // Announce is running, and an ad will follow
} // namespace Interstitial
