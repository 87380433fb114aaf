/*
 * Picks a prize by weight and times the highlight of the wheel.
 */
#include "progression/gacha/GachaDrawer.h"
#include "core/GameLog.h"
#include "engine/Random.h"

std::size_t GachaDrawer::WhichWins(const std::vector<GachaRewardMaster>& rewards, float roll) {
    float all = 0, passed = 0;
    for (auto& reward : rewards) all += std::max(reward.weight, 0.f);
    std::size_t last = 0;
    for (std::size_t i = 0; i < rewards.size(); i++) {
        if (rewards[i].weight <= 0) continue;
        // Kept as a fallback: if rounding leaves the last border just below 100, a roll above it
        // still wins the last prize with a weight.
        last = i;
        passed += rewards[i].weight;
        // Weights 1, 0 and 3 put the borders at 25 and 100: a roll of 25 wins the first prize, 26
        // the third.
        if (roll <= passed / all * 100) break;
    }
    return last;
}

std::size_t GachaDrawer::Draw(const GachaMaster& gacha) {
    float roll = Random::Between(0, 100);
    std::size_t won = WhichWins(gacha.listRewards, roll);
    GameLog::Log("DRAW GACHA :: ", gacha.id);
    GameLog::Log("PROB RAND = ", roll);
    GameLog::Log("Reward result = ", gacha.listRewards[won].name);
    return won;
}

double GachaDrawer::PauseBefore(int slotsLeft, int slotsInAll) {
    constexpr double FAST = 0.02, SLOW = 0.32;
    // With 8 slots, 9 or more left give 0.02 s, 5 left give 0.095 s and the last step 0.32 s.
    double slowed = 1 - std::min(1., double(slotsLeft - 1) / slotsInAll);
    return FAST + (SLOW - FAST) * slowed * slowed;
}
