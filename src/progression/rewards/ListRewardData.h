#pragma once
#include "progression/rewards/RewardData.h"

// Rewards that are given together, in a file of their own.
struct ListRewardData {
    std::vector<RewardData> listRewardData;
    void Describe(Fields& fields) { fields(FIELD(listRewardData)); }
};
