#pragma once
#include "songs/RegularEventManager.h"

struct RewardData;

// How far the player has come in an event, and what he has collected there.
class EventProgress {
public:
    explicit EventProgress(const EventDataMaster& event) : event(event) {}

    int FinishedWeeks() const;
    std::vector<RewardData> RewardsOf(int week) const; // all of them; none when one can't be had
    bool IsReceived(int week) const;
    bool CanClaim(int week) const;
    bool HasRewardToClaim() const;
    void HandleReceiveReward(int week) const; // the player has them, once

    static void CollectFromPastRounds(const RegularEventManager& events); // he gets what he has won there and not collected

private:
    const EventWeekData& Week(int week) const { return event.eventWeeksData[std::size_t(week)]; }

    const EventDataMaster& event;
};
