/*
 * Keeps a player's progress through login calendars in PlayerDataKeys, under the calendar's id: a
 * count of login days and one claimed flag per day. CountDay raises the count, which opens days to
 * CanClaim, and Claim sets the flag and hands the rewards to RewardSystem. The calendar structs
 * hold content only, so copies of a calendar all see the same progress.
 */
#include "progression/login/LoginBonusMaster.h"
#include "core/GameClock.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "engine/data/RecordAsset.h"
#include "progression/rewards/RewardSystem.h"
#include <algorithm>

ASSET(LoginBonusCollection, ReadRecord<LoginBonusCollection>);

std::vector<LoginBonusMaster> LoginBonusCollection::GetActiveLoginBonuses() const {
    std::vector<LoginBonusMaster> active;
    std::ranges::copy_if(listLoginBonusMasters, std::back_inserter(active),
                         [](auto& bonus) { return GameClock::IsWithin(bonus.startTime, bonus.endTime); });
    return active;
}

bool LoginBonusMaster::IsClaimed(const LoginBonusDayMaster& day) const {
    return PlayerDataKeys::IsLoginBonusRewardClaimed(id, day.day);
}

bool LoginBonusMaster::CanClaim(const LoginBonusDayMaster& day) const {
    // Earlier days stay open: with a count of 5, an unclaimed day 3 can still be claimed.
    return !IsClaimed(day) && PlayerDataKeys::GetLoginDay(id) >= day.day;
}

bool LoginBonusMaster::HasRewardToClaim() const {
    return std::ranges::any_of(days, [this](auto& day) { return CanClaim(day); });
}

void LoginBonusMaster::Claim(const LoginBonusDayMaster& day) const {
    if (!CanClaim(day)) return;
    // The flag is set before the grant, so a second call for the same day stops at CanClaim.
    PlayerDataKeys::SetLoginBonusRewardClaimed(id, day.day, true);
    RewardSystem::Instance()->Grant(day.rewards, Translated("A present every day"));
}

void LoginBonusMaster::CountDay() const {
    // A new round starts only when every day is claimed, and at the next login rather than at the
    // last claim. After 7 of 7 claimed days the flags are cleared, the count goes to 0 and then to
    // 1, so day 1 is open. While one day is unclaimed, the count just rises past 7.
    if (std::ranges::all_of(days, [this](auto& day) { return IsClaimed(day); })) {
        for (auto& day : days) PlayerDataKeys::SetLoginBonusRewardClaimed(id, day.day, false);
        PlayerDataKeys::SetLoginDay(id, 0);
    }
    PlayerDataKeys::SetLoginDay(id, PlayerDataKeys::GetLoginDay(id) + 1);
}
