#pragma once
#include "progression/gacha/GachaMaster.h"

// Chance and time of a prize wheel.
namespace GachaDrawer {
// The place of the prize that a roll from 0 to 100 wins. Each has a part of the way by its weight; between two it is the earlier.
std::size_t WhichWins(const std::vector<GachaRewardMaster>& rewards, float roll);
std::size_t Draw(const GachaMaster& gacha);

// Seconds until the highlight moves on, which has so many slots still before it. It slows down over the last lap.
double PauseBefore(int slotsLeft, int slotsInAll);
} // namespace GachaDrawer
