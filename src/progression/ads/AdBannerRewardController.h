#pragma once
#include "core/Singleton.h"

// Whoever touches a banner in a song leaves the game for a while. When he comes back the song waits until he is ready, and after
// a good look at the page he gets a lucky star, once a song.
class AdBannerRewardController : public Singleton<AdBannerRewardController> {
public:
    void SetTimeClickBanner();
    void CheckAndShowPopupAfterClickBanner();
    void OnPaused(bool isAway) override;

protected:
    void OnInstanceCreated() override;

private:
    bool isGetReward = false; // in this scene
};
