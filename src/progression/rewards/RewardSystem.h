#pragma once
#include "core/Singleton.h"
#include "progression/rewards/RewardData.h"

class RewardReceivedPopup;

// One thing that the player has been given, as he is told of it.
struct ReceivedRewardInfo {
    RewardType rewardType = RewardType::GET_COIN;
    std::string id; // of the thing, or of the ticket
    int num = 0;    // coins and tickets
    Asset<Sprite> icon;
    std::string name, guideText; // in his language
    std::string reason = {};     // for what he has it, likewise, line by line; may be empty
};

// Gives rewards. Giving and showing are two steps: whatever happens to the screen, the player has them from the first one on.
class RewardSystem : public Singleton<RewardSystem> {
public:
    // At once; each joins those to be shown, with the reason in the player's language.
    void Grant(const std::vector<RewardData>& rewards, const std::string& reason = {});
    void Celebrate(const ReceivedRewardInfo& bought); // shows what he has saved for like something won
    std::vector<ReceivedRewardInfo> pendingRewards;   // the first one may be on the screen

    // Shows them one after another. Whoever leaves before he has seen them is shown them in the next menu, and nobody is while he
    // sings.
    void ShowReceived();
    void OnShown();                        // the first one
    void OnSeen(const RewardData& reward); // coins or tickets, which somebody else has shown after Grant
    bool IsMenuFree() const;               // nothing lies over the menu, nor waits to: presents may offer themselves

    // Coins, or tickets of this id, that the player has and doesn't know of yet: counters leave them out.
    int CountUnseen(RewardType type, const std::string& id = {}) const;

    void Update() override;

protected:
    void OnInstanceCreated() override;

private:
    void Grant(const RewardData& reward, const std::string& reason);
    void GrantCoins(int coins, const Asset<Sprite>& icon, const std::string& reason);
    void OnSceneLoaded(const std::string& scene);
    void KeepPending() const;
    void ReadPending();
    bool IsShowing() const;
    Routine DownloadResources(); // once a run: what can be won, where the content server has newer collections

    Ref<RewardReceivedPopup> popup;
    bool isDue = false;
    float rest = 0; // real seconds in which the player sees the menu first
};
