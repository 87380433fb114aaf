#pragma once
#include "engine/Component.h"

class Text;
class TimeCountDown;

// Offers to go on after a defeat: for nothing, or for an ad. With a countdown the ad comes by itself, unless the player declines.
// The first answer counts, however late another one comes.
class ReplayGame : public Component {
public:
    Ref<TimeCountDown> txtCountDown;
    Ref<SceneObject> clock;                      // is seen while it runs
    Ref<SceneObject> btnRevival, btnFreeRevival; // one of the two is seen
    Ref<Text> question;

    void Describe(Fields& fields) override;
    void OnEnabled() override;

    void FreeRevival();
    void ShowAdsRewardToRevival();
    void Skip(); // the song is lost

private:
    Routine AskForAd();
    void Revive(bool isHalf);

    bool isAsking = false;
};
