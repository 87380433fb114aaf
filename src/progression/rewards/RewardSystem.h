#pragma once
#include "core/Singleton.h"
#include "progression/rewards/RewardData.h"

class RewardReceivedPopup;

// Something that the player was given, as the popup shows it.
struct ReceivedRewardInfo {
    RewardType rewardType = RewardType::GET_COIN;
    std::string id; // of the unlocked thing, or of the ticket
    int num = 0;    // of coins or tickets; 0 for unlocked things
    Asset<Sprite> icon;
    std::string name, guideText; // in the player's language
    std::string reason = {};     // for what, in the player's language; may be empty or several lines
};

// Gives rewards in two steps: once granted, they belong to the player, whatever happens to the screen. Showing them can wait.
class RewardSystem : public Singleton<RewardSystem> {
public:
    // Also adds the rewards to `pendingRewards`. The reason is in the player's language.
    void Grant(const std::vector<RewardData>& rewards, const std::string& reason = {});
    void Celebrate(const ReceivedRewardInfo& bought); // shows something bought like a reward
    std::vector<ReceivedRewardInfo> pendingRewards;   // still to be shown; the first one may be on the screen

    // Shows pending rewards one after another, but never during a song. Unseen ones are shown in the next menu.
    void ShowReceived();
    void OnShown();                        // drops the first reward and shows the next
    void OnSeen(const RewardData& reward); // removes coins or tickets that another screen has shown after Grant
    bool IsMenuFree() const;               // no sheet is open and no reward is waiting

    // Coins, or tickets with this id, that the player owns but hasn't been shown yet. Counters leave them out.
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
    Routine DownloadResources(); // once a run: newer collections from the content server

    Ref<RewardReceivedPopup> popup;
    bool isDue = false;
    float rest = 0; // real seconds to wait, so that the player sees the menu first
};
