#pragma once
#include "songs/Song.h"

// How a locked song is opened, in a way to play it: for coins at once, or by some ads, each of which is worth a play.
namespace SongUnlock {
struct Ways {
    bool byAds = false, byCoins = false;
};
Ways WaysFor(const Song& song);

// Who has too few coins is told so instead. `onYes` is called once the song can be played.
void AskToBuy(const SongRef& song, std::function<void()> onYes);
void Buy(const Song& song, GameMode mode); // it costs nothing if it is open already
// `onWatched` gets how many ads are left. What the ad is worth is the player's also when nobody hears of it.
void WatchAd(const SongRef& song, GameMode mode, int adsInAll, std::function<void(int adsLeft)> onWatched);
} // namespace SongUnlock
