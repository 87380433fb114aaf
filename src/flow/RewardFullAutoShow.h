#pragma once
#include "engine/Component.h"
#include "flow/RewardedAd.h"

class TimeCountDown;

// Offers a reward for an ad, which comes by itself after a short countdown unless the player declines. The scene decides what
// happens with and without the reward. The object is active while the countdown runs.
class RewardFullAutoShow : public Component {
public:
    Event<> onAutoRun;                                 // the reward is earned
    Event<> onSkip;                                    // the player declined, or there was no ad
    RewardedAd::Outcome outcome = RewardedAd::SKIPPED; // why there is no reward, when onSkip is raised
    Ref<TimeCountDown> txtCountDown;

    void ShowAdsReward(); // shows the ad, even before the countdown has ended
    void Skip();

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    static Routine AwaitReward(Ref<RewardFullAutoShow> offer);
    void End(RewardedAd::Outcome how);
    RoutineHandle showing; // shows the ad; runs on another object, since this one is inactive meanwhile
};
