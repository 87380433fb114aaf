#pragma once
#include "core/Singleton.h"
#include "progression/rewards/RewardData.h"

// One thing that the player has been given, as he is told of it.
struct ReceivedRewardInfo {
    RewardType rewardType = RewardType::GET_COIN;
    std::string id; // of the thing, or of the ticket
    int num = 0;    // coins and tickets
    Asset<Sprite> icon;
    std::string name, guideText; // in his language
};

// Gives rewards. Giving and showing are two steps: whatever happens to the screen, the player has them from the first one on.
class RewardSystem : public Singleton<RewardSystem> {
public:
    void Grant(const std::vector<RewardData>& rewards); // at once; each joins those to be shown
    std::vector<ReceivedRewardInfo> pendingRewards;

private:
    void Grant(const RewardData& reward);
    void GrantCoins(int coins, const Asset<Sprite>& icon);
};
