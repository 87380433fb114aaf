#pragma once
#include "progression/rewards/RewardData.h"

// Whatever the game gives to its players: for achievements and challenges, on the wheel, in the calendar, at events.
std::vector<RewardData> AllRewards();
