#pragma once
#include "progression/rewards/RewardData.h"

// Every reward that the game can give: for achievements, challenges and ads, on the wheel, in the calendar, at events.
std::vector<RewardData> AllRewards();
