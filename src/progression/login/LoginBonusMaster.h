#pragma once
#include "progression/rewards/RewardData.h"

// A day of a login calendar.
struct LoginBonusDayMaster {
    int day = 1;         // number of the day, of those on which the player has come
    std::string dayText; // heading in English; empty: "DAY" and the number
    std::vector<RewardData> rewards;
    Asset<Sprite> iconReward; // picture of the day's rewards; null: the icon of the first one

    void Describe(Fields& fields) { fields(FIELD(day))(FIELD(dayText))(FIELD(rewards))(FIELD(iconReward)); }
};

// A login calendar: rewards for coming back. Each day on which the player comes opens the next one, even after a break. After the
// last one it starts again.
struct LoginBonusMaster {
    std::string id;
    std::vector<LoginBonusDayMaster> days;
    std::string startTime, endTime; // when the calendar is active; empty: no limit

    void Describe(Fields& fields) { fields(FIELD(id))(FIELD(days))(FIELD(startTime))(FIELD(endTime)); }

    bool IsClaimed(const LoginBonusDayMaster& day) const;
    bool CanClaim(const LoginBonusDayMaster& day) const;
    bool HasRewardToClaim() const;
    void Claim(const LoginBonusDayMaster& day) const; // grants the day's rewards if they can be claimed
    void CountDay() const;                            // opens the next day; call once on each day on which the player comes
};

// All login calendars.
struct LoginBonusCollection {
    std::vector<LoginBonusMaster> listLoginBonusMasters; // only the first active one is used
    void Describe(Fields& fields) { fields(FIELD(listLoginBonusMasters)); }
    std::vector<LoginBonusMaster> GetActiveLoginBonuses() const;
};
