/*
 * Gives rewards to the player and queues them in pendingRewards until the popup has shown them.
 * Grant changes the stored coins, tickets and locks first; after that the queue only concerns
 * display. ShowReceived and menu scenes set isDue, Update opens the popup for the front entry, and
 * the popup calls ShowNext to drop it and move on. While the popup is active, entry 0 is the one
 * on the screen, so code that merges, counts or removes entries starts at FirstUnseen. Each change
 * to the queue is followed by StorePending, so that unseen rewards survive a restart.
 */
#include "progression/rewards/RewardSystem.h"
#include "core/GameLog.h"
#include "core/PlayMode.h"
#include "core/SceneNames.h"
#include "core/storage/IdList.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/storage/StoredValue.h"
#include "core/ui/Sheet.h"
#include "core/util/KeptTemplate.h"
#include "engine/Time.h"
#include "flow/loading/SceneLoading.h"
#include "progression/rewards/Prize.h"
#include "progression/rewards/RewardReceivedPopup.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <sstream>

COMPONENT(RewardSystem, Component);

// The private overload doesn't save the queue, so that a list is stored once, at its end.
void RewardSystem::Grant(const std::vector<RewardData>& rewards, const std::string& reason) {
    for (auto& reward : rewards) Grant(reward, reason);
    StorePending();
}

// Only queues the entry for display: it unlocks nothing and adds no coins, so the purchase must be
// complete before.
void RewardSystem::Celebrate(const ReceivedRewardInfo& bought) {
    pendingRewards.push_back(bought);
    StorePending();
    ShowReceived();
}

void RewardSystem::Grant(const RewardData& reward, const std::string& reason) {
    // A mistake is only logged. The grant goes on, so an unknown prize id still brings a random
    // prize or coins.
    if (std::string mistake = Prize::FindMistake(reward); !mistake.empty())
        LogError("a reward of ", NameOf(reward.rewardType), ": ", mistake);
    // Without this return, Choose would find no prizes for such a type and the player would get
    // the 20 coins of the fallback.
    if (reward.rewardType < RewardType::UNLOCK_CHARACTER_BF) return;
    if (reward.rewardType == RewardType::GET_COIN) return GrantCoins(reward.num, reward.Icon(), reason);
    if (reward.rewardType == RewardType::GET_ITEM) {
        // specialRewardId wins if both ids are set.
        const std::string& ticket = reward.specialRewardId.empty() ? reward.id : reward.specialRewardId;
        PlayerDataKeys::AddGachaItemCount(ticket, reward.num);
        pendingRewards.push_back({reward.rewardType, ticket, reward.num, reward.Icon(), "", reward.Description(), reason});
        return;
    }
    std::vector<Prize> prizes = Prize::Choose(reward);
    for (auto& prize : prizes) {
        prize.unlock();
        GameLog::Log("REWARD ", NameOf(reward.rewardType), " :: ", prize.id);
        // num is 0 even if the reward's num is 3: each of the three prizes gets an entry of its
        // own.
        pendingRewards.push_back({reward.rewardType, prize.id, 0, prize.icon, prize.name, reward.Description(), reason});
    }
    // Nothing left to unlock: the player gets 20 coins, the amount that RewardData::Present
    // announces.
    if (prizes.empty()) GrantCoins(RewardData::COINS_INSTEAD, RewardData().Icon(), reason);
}

void RewardSystem::GrantCoins(int coins, const Asset<Sprite>& icon, const std::string& reason) {
    PlayerDataKeys::AddPlayerCoin(coins);
    // An entry on the screen is skipped, as its number is already displayed. If 50 coins are
    // waiting and 20 are added, one entry of 70 remains, with the icon of the first.
    for (std::size_t i = FirstUnseen(); i < pendingRewards.size(); i++) { // coins that are still to be shown become one sum
        ReceivedRewardInfo& before = pendingRewards[i];
        if (before.rewardType != RewardType::GET_COIN) continue;
        before.num += coins;
        // A reason already contained in the text isn't repeated. An empty reason is found in any
        // text and so adds nothing.
        if (before.reason.find(reason) == std::string::npos) before.reason += Join(before.reason.empty() ? "" : "\n", reason);
        return;
    }
    pendingRewards.push_back({RewardType::GET_COIN, "", coins, icon, "", RewardData().Description(), reason});
}

// ---- keeping pending rewards until the next run
// Type, id and number of each pending reward, as in "9:koi:0,12::50".
static const StoredValue<std::string> PENDING{"pendingRewards", ""};
// The reason of each pending reward, followed by a tab.
static const StoredValue<std::string> REASONS{"pendingRewardReasons", ""};

void RewardSystem::StorePending() const {
    std::vector<std::string> texts;
    std::string reasons;
    for (auto& reward : pendingRewards) {
        // The type is stored as its number, so reordering RewardType or inserting into it would
        // change the meaning of saved entries. Names, icons and guide texts aren't saved;
        // ReadPending looks them up again.
        texts.push_back(Join(int(reward.rewardType), ":", reward.id, ":", reward.num));
        // A merged reason can span several lines, so the separator is a tab, and a reason must not
        // contain one. Empty reasons get their tab too, which keeps both lists in step.
        reasons += reward.reason + "\t";
    }
    PENDING.Set(IdList::Join(texts));
    REASONS.Set(reasons);
}

void RewardSystem::ReadPending() {
    std::istringstream reasons(REASONS());
    for (auto& text : IdList::Split(PENDING())) {
        std::string reason;
        // Read before any entry is skipped, or later rewards would get the wrong reasons.
        std::getline(reasons, reason, '\t');
        // Searching from both ends lets an id contain colons. In "12::50" the colons are at 2 and
        // 3, which gives type 12 (GET_COIN), an empty id and number 50. Text with one colon or
        // none makes both positions equal and is skipped.
        std::size_t first = text.find(':'), last = text.rfind(':');
        if (first == last) continue;
        RewardData reward;
        reward.rewardType = RewardType(std::atoi(text.c_str()));
        std::string id = text.substr(first + 1, last - first - 1);
        int num = std::atoi(text.c_str() + last + 1);
        // Coins and tickets need no lookup. Other entries are dropped if Prize no longer knows the
        // id; the unlock itself is stored elsewhere and isn't affected.
        if (reward.rewardType == RewardType::GET_COIN || reward.rewardType == RewardType::GET_ITEM)
            pendingRewards.push_back({reward.rewardType, id, num, reward.Icon(), "", reward.Description(), reason});
        else if (auto prize = Prize::Find(reward.rewardType, id))
            pendingRewards.push_back({reward.rewardType, id, 0, prize->icon, prize->name, reward.Description(), reason});
    }
    isDue = !pendingRewards.empty();
}

// ---- showing rewards
void RewardSystem::OnInstanceCreated() {
    Scenes::onLoaded.Add(this, &RewardSystem::OnSceneLoaded);
    ReadPending();
    StartRoutine(DownloadResources());
}

Routine RewardSystem::DownloadResources() {
    co_await SelectedCharacterResource::Instance()->DownloadResourceManagerCor();
    co_await SelectedCosmetics::Instance()->DownloadCollectionCor();
}

// Hiding the popup without ShowNext keeps its reward at the front of the queue, so it counts as
// unseen again and is shown anew.
void RewardSystem::OnSceneLoaded(const std::string& scene) {
    SetShown(popup, false);
    isDue = SceneNames::IsMenu(scene) && !pendingRewards.empty();
}

// Only sets the flag; Update opens the popup when the scene allows it.
void RewardSystem::ShowReceived() { isDue = !pendingRewards.empty(); }
bool RewardSystem::IsMenuFree() const { return pendingRewards.empty() && !Sheet::IsAnyOpen(); }
bool RewardSystem::IsShowing() const { return popup && popup->IsActive(); }
std::size_t RewardSystem::FirstUnseen() const { return IsShowing() ? 1 : 0; }

// Unlocked things have num 0 and add nothing. The default empty id matches coin entries.
int RewardSystem::CountUnseen(RewardType type, const std::string& id) const {
    int count = 0;
    for (std::size_t i = FirstUnseen(); i < pendingRewards.size(); i++)
        if (pendingRewards[i].rewardType == type && pendingRewards[i].id == id) count += pendingRewards[i].num;
    return count;
}

void RewardSystem::Update() {
    // The queue is tested besides isDue because OnSeen can empty it without clearing the flag.
    // While the popup is showing, ShowNext brings on the rewards that follow.
    if (!isDue || pendingRewards.empty() || IsShowing() || PlayMode::IsScene(Scenes::ActiveName())) return;
    // A loading screen sets the wait back to 0.4 seconds each frame, so the countdown starts once
    // it is gone.
    rest = SceneLoading::IsAnyShown() ? 0.4f : rest - Time::realDt;
    if (rest > 0) return;
    popup = KeptTemplate<RewardReceivedPopup>("rewards/RewardReceivedPopup");
    popup->Show(pendingRewards[0]);
}

void RewardSystem::OnSeen(const RewardData& reward) {
    // Goes from the newest entry to the oldest and stops before the one on the screen: with three
    // entries and the popup open, it visits 2 and then 1. Entries smaller than the amount seen are
    // passed over. Because GrantCoins merges, an entry may hold more: seeing 20 of 50 leaves 30.
    for (std::size_t i = pendingRewards.size(); i-- > FirstUnseen();) {
        if (pendingRewards[i].rewardType != reward.rewardType || pendingRewards[i].num < reward.num) continue;
        pendingRewards[i].num -= reward.num;
        if (pendingRewards[i].num == 0) pendingRewards.erase(pendingRewards.begin() + std::ptrdiff_t(i));
        return StorePending();
    }
}

void RewardSystem::ShowNext() {
    // Needs a non-empty queue, whose front is the reward on the screen.
    pendingRewards.erase(pendingRewards.begin());
    // Saved before the next reward appears, so a dismissed one doesn't return after a restart.
    StorePending();
    isDue = !pendingRewards.empty();
    // The popup stays active between rewards, which is how its Show knows to play "Next".
    if (!isDue)
        popup->object->SetActive(false);
    else
        popup->Show(pendingRewards[0]);
}
