#pragma once
#include "progression/rewards/RewardData.h"

// A list of rewards in a file of its own.
struct ListRewardData {
    std::vector<RewardData> listRewardData;
    void Describe(Fields& fields) { fields(FIELD(listRewardData)); }
};
