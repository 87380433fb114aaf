#pragma once

// Decides when an ad may fill the screen that the player hasn't asked for. Times are seconds since the start of the run. Main ads
// come between songs, others between menus, and app-open ads when the player comes back to the game.
struct AdsPacing {
    // Start of the pause before the next main ad, and before the next other ad.
    double LastTimeShowAdsFullVideo = -1'000'000, LastTimeShowAdsFullVideo2 = 0;
    double lastTimeShowAdsReward = 0;
    double lastTimeShowAppOpenAd = -1'000'000; // also set when a song's result is shown, which no ad should interrupt
    int appOpenAdShownCount = 0;

    bool CanShowInterstitialNow(bool isMain, double now, int songsPlayed) const;
    bool CanShowAppOpenNow(bool isStart, double now) const; // isStart: no pause after other ads is needed
    void OnInterstitial(double now) { LastTimeShowAdsFullVideo = LastTimeShowAdsFullVideo2 = now; } // call after any ad
    void OnReward(double now) { lastTimeShowAdsReward = now; }
};
