#pragma once
#include "engine/Component.h"
#include "flow/RewardedAd.h"

class RewardFullAutoShow;
class Text;

// Offers to go on after a defeat, for free or for an ad, which may start by itself. Only the player's first answer counts, also
// if an ad ends later.
class ReplayGame : public Component {
public:
    Ref<RewardFullAutoShow> automatic; // starts an ad by itself and calls TakeAutomatic afterwards; may be missing
    Ref<SceneObject> btnRevival;       // shown if going on costs an ad
    Ref<SceneObject> btnFreeRevival;   // shown if going on is free
    Ref<Text> question;

    void Describe(Fields& fields) override;
    void OnEnabled() override;

    void FreeRevival();
    void ShowAdsRewardToRevival();
    void TakeAutomatic(); // called when the ad that `automatic` has shown is over
    void Skip();          // gives up the song

private:
    Routine AskForAd();
    void OnAdEnded(RewardedAd::Outcome outcome); // goes on if the ad was seen to its end
    void Revive(bool hasHalfHealth);

    bool isAdComing = false; // the player has asked for an ad, which hasn't ended yet
};
