#pragma once
#include "songs/Song.h"

// Unlocks a song in a game mode: for coins at once, or for several ads, each of which also pays for one play.
namespace SongUnlock {
struct Ways {
    bool byAds = false, byCoins = false;
};
Ways WaysFor(const Song& song); // ways that are open at present; neither: the song is won in an event, for example

// Asks whether to buy the song, if there are enough coins. `onYes` is called once it can be played.
void AskToBuy(const SongRef& song, std::function<void()> onYes);
void Buy(const Song& song, GameMode mode); // costs nothing if the song is unlocked already
// `onWatched` gets the number of ads that are left. The ad counts even if the caller no longer exists.
void WatchAd(const SongRef& song, GameMode mode, int adsInAll, std::function<void(int adsLeft)> onWatched);
} // namespace SongUnlock
