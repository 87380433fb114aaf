#pragma once
#include "progression/gacha/GachaMaster.h"

// Chances and timing of a prize wheel.
namespace GachaDrawer {
// The index of the prize that a roll from 0 to 100 wins. Each covers a part of that range by its weight; on a border the earlier
// one wins.
std::size_t WhichWins(const std::vector<GachaRewardMaster>& rewards, float roll);
std::size_t Draw(const GachaMaster& gacha);

// Seconds until the highlight moves to the next slot, when `slotsLeft` slots lie ahead. It slows down over the last lap.
double PauseBefore(int slotsLeft, int slotsInAll);
} // namespace GachaDrawer
