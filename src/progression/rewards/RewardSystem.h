#pragma once
#include "core/Singleton.h"
#include "progression/rewards/RewardData.h"

class RewardReceivedPopup;

// Something that the player was given, as the popup shows it.
struct ReceivedRewardInfo {
    RewardType rewardType = RewardType::GET_COIN;
    std::string id; // id of the unlocked thing or of the ticket; empty for coins
    int num = 0;    // number of coins or tickets; 0 for unlocked things
    Asset<Sprite> icon;
    std::string name, guideText; // name of the thing, and a few words on its kind, in the player's language
    std::string reason = {};     // what the reward is for, in the player's language; may be empty or several lines
};

// Gives rewards in two steps: once granted, they belong to the player, whatever happens to the screen. Showing them can wait.
class RewardSystem : public Singleton<RewardSystem> {
public:
    // Gives the rewards at once, and adds them to `pendingRewards`. The reason is in the player's language.
    void Grant(const std::vector<RewardData>& rewards, const std::string& reason = {});
    void Celebrate(const ReceivedRewardInfo& bought); // shows something that the player has bought as if it were a reward
    std::vector<ReceivedRewardInfo> pendingRewards;   // rewards that are still to be shown; the first one may be on the screen

    // Shows pending rewards one after another, but never during a song. Unseen ones are shown in the next menu.
    void ShowReceived();
    void ShowNext();                       // drops the first pending reward and shows the next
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
    void StorePending() const;
    void ReadPending();
    bool IsShowing() const;
    std::size_t FirstUnseen() const; // index in pendingRewards
    Routine DownloadResources();     // once a run: newer collections from the content server

    Ref<RewardReceivedPopup> popup;
    bool isDue = false; // true: pending rewards come as soon as the screen allows
    float rest = 0;     // real seconds until the next reward may come, so that the player sees the menu first
};
