#pragma once

// Decides when an ad may come that the player hasn't asked for. Times are in seconds since the start of the run.
struct AdsPacing {
    double LastTimeShowAdsFullVideo = -1'000'000; // start of the pause before the next ad between songs
    double LastTimeShowAdsFullVideo2 = 0;         // start of the pause before the next ad between menus
    double lastTimeShowAdsReward = 0;             // when an ad for a reward was last shown
    double lastTimeShowAppOpenAd = -1'000'000;    // when an ad last greeted the player, or a song's result was last shown
    int appOpenAdShownCount = 0;                  // ads of this run that have greeted the player

    bool CanShowInterstitialNow(bool isMain, double now, int songsPlayed) const; // isMain: between songs, not between menus
    // Whether an ad may greet the player. isStart: at the start of the game, when no pause after other ads is needed.
    bool CanShowAppOpenNow(bool isStart, double now) const;
    void OnInterstitial(double now) { LastTimeShowAdsFullVideo = LastTimeShowAdsFullVideo2 = now; } // call after any ad
    void OnReward(double now) { lastTimeShowAdsReward = now; }
};
