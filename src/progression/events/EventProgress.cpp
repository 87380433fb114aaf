/*
 * Works out which weeks of an event are finished and which rewards are still due, and hands those
 * out. The count of finished weeks and the received flags are read from the player's storage on
 * each call, so no state is kept here. Granting goes through CanClaim first.
 */
#include "progression/events/EventProgress.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "engine/data/RecordAsset.h"
#include "progression/rewards/ListRewardData.h"
#include "progression/rewards/RewardSystem.h"

ASSET(ListRewardData, ReadRecord<ListRewardData>);

int EventProgress::FinishedWeeks() const { return ProfileStorage::GetCurrentWeekUnlock(event.eventId); }

std::vector<RewardData> EventProgress::RewardsOf(int week) const {
    std::vector<RewardData> rewards;
    for (auto& path : Week(week).rewards) {
        auto list = Resources::Load<ListRewardData>(path);
        // One list that fails to load empties the whole result, so CanClaim is false and the week
        // isn't marked as received.
        if (!list) return {};
        rewards.insert(rewards.end(), list->listRewardData.begin(), list->listRewardData.end());
    }
    return rewards;
}

bool EventProgress::IsReceived(int week) const { return PlayerDataKeys::IsEventRewardReceived(event.eventId, Week(week).weekId); }
// Weeks count from 0: with 2 finished weeks, weeks 0 and 1 pass and week 2 doesn't.
bool EventProgress::CanClaim(int week) const { return week < FinishedWeeks() && !IsReceived(week) && !RewardsOf(week).empty(); }

bool EventProgress::HasRewardToClaim() const {
    for (int week = 0; week < int(event.eventWeeksData.size()); week++)
        if (CanClaim(week)) return true;
    return false;
}

void EventProgress::HandleReceiveReward(int week) const {
    if (!CanClaim(week)) return;
    // Once the flag is set, a repeated call stops at CanClaim.
    PlayerDataKeys::SetEventRewardReceived(event.eventId, Week(week).weekId, true);
    std::string reason = Join(Translated(event.eventName), TranslatedIfKnown(": "), Translated(Week(week).weekName));
    RewardSystem::Instance()->Grant(RewardsOf(week), reason);
}

void EventProgress::CollectFromPastRounds(const RegularEventManager& events) {
    for (auto& round : events.GetPastRounds())
        for (int week = 0; week < int(round.eventWeeksData.size()); week++) EventProgress(round).HandleReceiveReward(week);
    RewardSystem::Instance()->ShowReceived();
}
