#pragma once
#include "songs/RegularEventManager.h"

struct RewardData;

// How far the player has come in an event, and which rewards have been collected.
class EventProgress {
public:
    explicit EventProgress(const EventDataMaster& event) : event(event) {}

    int FinishedWeeks() const;
    std::vector<RewardData> RewardsOf(int week) const; // the week's rewards; empty if one of their lists can't be loaded
    bool IsReceived(int week) const;
    bool CanClaim(int week) const;
    bool HasRewardToClaim() const;
    void HandleReceiveReward(int week) const; // grants the week's rewards if they can be claimed

    static void CollectFromPastRounds(const RegularEventManager& events); // grants what was won in past rounds but not collected

private:
    const EventWeekData& Week(int week) const { return event.eventWeeksData[week]; }

    const EventDataMaster& event;
};
