#pragma once
#include "engine/Component.h"
#include "flow/RewardedAd.h"

class RewardFullAutoShow;
class Text;

// Offers to go on after a defeat, for free or for an ad, which may start by itself. Only the first answer counts, however late
// others arrive.
class ReplayGame : public Component {
public:
    Ref<RewardFullAutoShow> automatic;           // starts an ad by itself and calls TakeAutomatic afterwards; optional
    Ref<SceneObject> btnRevival, btnFreeRevival; // one of the two is shown
    Ref<Text> question;

    void Describe(Fields& fields) override;
    void OnEnabled() override;

    void FreeRevival();
    void ShowAdsRewardToRevival();
    void TakeAutomatic();
    void Skip(); // gives up the song

private:
    Routine AskForAd();
    void Take(RewardedAd::Outcome outcome);
    void Revive(bool isHalf);

    bool isAsking = false;
};
