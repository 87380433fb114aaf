#pragma once

// When an ad may fill the screen that the player hasn't asked for. Times are seconds since the start of the run. There are two
// kinds: those of the main kind come between songs, the others on the way through the menus.
struct AdsPacing {
    double LastTimeShowAdsFullVideo = -1'000'000, LastTimeShowAdsFullVideo2 = 0; // of the main kind, and of the other
    double lastTimeShowAdsReward = 0;

    bool CanShowInterstitialNow(bool isMain, double now, int songsPlayed) const;
    void OnInterstitial(double now) { LastTimeShowAdsFullVideo = LastTimeShowAdsFullVideo2 = now; }
    void OnReward(double now) { lastTimeShowAdsReward = now; }
};
