#pragma once
#include "core/Singleton.h"

// Rewards players who touch a banner ad during a song. On their return the song stays paused until they are ready. After a long
// enough absence they get a lucky star, once a song.
class AdBannerRewardController : public Singleton<AdBannerRewardController> {
public:
    void SetTimeClickBanner();
    void CheckAndShowPopupAfterClickBanner();
    void OnPaused(bool isAway) override;

protected:
    void OnInstanceCreated() override;

private:
    bool isGetReward = false; // true: the player got a star in this scene
};
