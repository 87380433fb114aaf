#pragma once
#include "progression/rewards/RewardData.h"

struct LoginBonusDayMaster {
    int day = 1;         // of those on which the player has come
    std::string dayText; // in English; empty: "Day" and its number
    std::vector<RewardData> rewards;
    Asset<Sprite> iconReward; // none: that of the first reward

    void Describe(Fields& fields) { fields(FIELD(day))(FIELD(dayText))(FIELD(rewards))(FIELD(iconReward)); }
};

// A calendar: presents for coming back. Each day on which the player comes opens the next one, whether or not he came the day
// before; once he has them all, it begins anew.
struct LoginBonusMaster {
    std::string id;
    std::vector<LoginBonusDayMaster> days;
    std::string startTime, endTime; // empty: open on that side

    void Describe(Fields& fields) { fields(FIELD(id))(FIELD(days))(FIELD(startTime))(FIELD(endTime)); }

    bool IsClaimed(const LoginBonusDayMaster& day) const;
    bool CanClaim(const LoginBonusDayMaster& day) const;
    bool HasRewardToClaim() const;
    void Claim(const LoginBonusDayMaster& day) const; // the player has its rewards, once
    void CountDay() const;                            // he has come on another day
};

struct LoginBonusCollection {
    std::vector<LoginBonusMaster> listLoginBonusMasters; // the first one that is open counts
    void Describe(Fields& fields) { fields(FIELD(listLoginBonusMasters)); }
    std::vector<LoginBonusMaster> GetActiveLoginBonuses() const;
};
