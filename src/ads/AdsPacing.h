#pragma once

// When an ad may fill the screen that the player hasn't asked for. Times are seconds since the start of the run. Those of the
// main kind come between songs, the others on the way through the menus, and app-open ads when the player comes back to the game.
struct AdsPacing {
    double LastTimeShowAdsFullVideo = -1'000'000, LastTimeShowAdsFullVideo2 = 0; // of the main kind, and of the other
    double lastTimeShowAdsReward = 0;
    double lastTimeShowAppOpenAd = -1'000'000; // or of a result, which has its own moment
    int appOpenAdShownCount = 0;

    bool CanShowInterstitialNow(bool isMain, double now, int songsPlayed) const;
    bool CanShowAppOpenNow(bool isStart, double now) const; // the start of the game waits for no pause
    void OnInterstitial(double now) { LastTimeShowAdsFullVideo = LastTimeShowAdsFullVideo2 = now; } // or another ad
    void OnReward(double now) { lastTimeShowAdsReward = now; }
};
