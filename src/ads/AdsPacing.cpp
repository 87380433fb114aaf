#include "ads/AdsPacing.h"
#include "core/config/GameConfig.h"

bool AdsPacing::CanShowInterstitialNow(bool isMain, double now, int songsPlayed) const {
    constexpr double AFTER_REWARD = 5;
    double pause = isMain ? GameConfig::TIME_BETWEEN_TWO_ADS_VIDEO : GameConfig::TIME_BETWEEN_TWO_ADS_VIDEO_2;
    return now - (isMain ? LastTimeShowAdsFullVideo : LastTimeShowAdsFullVideo2) >= pause &&
           now - lastTimeShowAdsReward >= AFTER_REWARD && songsPlayed >= GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_ADS;
}
