/*
 * Compares the time since earlier ads, and the counts of songs and ads, with configured limits.
 */
#include "ads/AdsPacing.h"
#include "core/config/GameConfig.h"
#include <algorithm>

// Both pauses must be over: after a rewarded ad at 100 s nothing comes before 105 s, however long
// ago the last interstitial was.
bool AdsPacing::CanShowInterstitialNow(bool isMain, double now, int songsPlayed) const {
    constexpr double PAUSE_AFTER_REWARD = 5; // seconds
    double last = isMain ? LastTimeShowAdsFullVideo : LastTimeShowAdsFullVideo2;
    double pause = isMain ? GameConfig::TIME_BETWEEN_TWO_ADS_VIDEO : GameConfig::TIME_BETWEEN_TWO_ADS_VIDEO_2;
    return now - last >= pause && now - lastTimeShowAdsReward >= PAUSE_AFTER_REWARD &&
           songsPlayed >= GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_ADS;
}

// isStart lifts only the pause; the limit on the number of ads still holds.
bool AdsPacing::CanShowAppOpenNow(bool isStart, double now) const {
    double last = std::max({LastTimeShowAdsFullVideo, LastTimeShowAdsFullVideo2, lastTimeShowAdsReward, lastTimeShowAppOpenAd});
    return (isStart || now - last >= GameConfig::TIME_BETWEEN_NORMAL_ADS_AND_APP_OPEN_ADS) &&
           appOpenAdShownCount < GameConfig::NUMBER_TIME_SHOW_APP_OPEN_ADS;
}
