#pragma once
#include "engine/Component.h"
#include "flow/RewardedAd.h"

class RewardFullAutoShow;
class Text;

// Offers to go on after a defeat: for nothing, or for an ad, which may come by itself. The first answer counts, however late
// another one comes.
class ReplayGame : public Component {
public:
    Ref<RewardFullAutoShow> automatic;           // leads here with what came of its ad; may be missing
    Ref<SceneObject> btnRevival, btnFreeRevival; // one of the two is seen
    Ref<Text> question;

    void Describe(Fields& fields) override;
    void OnEnabled() override;

    void FreeRevival();
    void ShowAdsRewardToRevival();
    void TakeAutomatic();
    void Skip(); // the song is lost

private:
    Routine AskForAd();
    void Take(RewardedAd::Outcome outcome);
    void Revive(bool isHalf);

    bool isAsking = false;
};
