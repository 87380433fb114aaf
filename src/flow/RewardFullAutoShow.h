#pragma once
#include "engine/Component.h"
#include "flow/RewardedAd.h"

class TimeCountDown;

// Offers something for an ad, which comes by itself after a short countdown unless the player declines. What he gets, and what
// becomes of him without it, the scene says. Its object is there while the countdown runs.
class RewardFullAutoShow : public Component {
public:
    Event<> onAutoRun;                                 // the reward is earned
    Event<> onSkip;                                    // it isn't
    RewardedAd::Outcome outcome = RewardedAd::SKIPPED; // why
    Ref<TimeCountDown> txtCountDown;

    void ShowAdsReward(); // without waiting any longer
    void Skip();

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    static Routine AwaitReward(Ref<RewardFullAutoShow> offer);
    void End(RewardedAd::Outcome how);
    RoutineHandle asking; // runs elsewhere: the countdown has gone by then
};
