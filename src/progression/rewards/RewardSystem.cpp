#include "progression/rewards/RewardSystem.h"
#include "core/GameLog.h"
#include "core/SceneNames.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/util/KeptTemplate.h"
#include "core/util/TextUtility.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/draw/Sprite.h"
#include "flow/loading/SceneLoading.h"
#include "flow/loading/SceneLoadingIcon.h"
#include "progression/rewards/RewardReceivedPopup.h"
#include "songs/LevelController.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <algorithm>

COMPONENT(RewardSystem, Component);

constexpr int COINS_INSTEAD = 60; // of a thing, when the player has them all

namespace {
// Something that a reward can unlock.
struct Prize {
    std::string id, name;
    Asset<Sprite> icon;
    bool canBeDrawn = true; // else it is only given by name
    std::function<bool()> isUnlocked;
    std::function<void()> unlock;
};
using Prizes = std::vector<Prize>;
} // namespace

static Prize Unlockable(const std::string& prefix, const std::string& id, std::string name, Asset<Sprite> icon, bool canBeDrawn) {
    return {id,
            std::move(name),
            std::move(icon),
            canBeDrawn && id.find("default-") == std::string::npos,
            [=] { return PlayerDataKeys::IsCharacterUnlocked(prefix, id); },
            [=] { PlayerDataKeys::SetCharacterUnlocked(prefix, id, true); }};
}
static Prizes OfCollection(const InUseSlot& slot, const Asset<CharacterResourceCollection>& collection) {
    Prizes prizes;
    for (auto& item : collection->characterResources)
        prizes.push_back(Unlockable(slot.prefix, item.id, item.Name, item.Icon, item.canUnlockByAds));
    return prizes;
}
static Prizes Singers(CharacterRole role) {
    return OfCollection(SelectedCharacterResource::SlotOf(role), SelectedCharacterResource::Instance()->GetCollection(role));
}
static Prizes Cosmetics(CosmeticKind kind) {
    Prizes prizes = OfCollection(SelectedCosmetics::SlotOf(kind), SelectedCosmetics::Instance()->GetCollection(kind));
    for (Prize& prize : prizes) prize.name = Translated(prize.name); // those of singers are the same everywhere
    return prizes;
}
// The stages of songs, or their music. The configuration may offer only one of them; then it stands for both.
static Prizes OfSongs(bool isStage) {
    int offered = GameConfig::CUSTOM_MAP_OR_SONG_ENABLE;
    if (offered == GameConfig::CUSTOM_MAP_ENABLE) isStage = true;
    if (offered == GameConfig::CUSTOM_SONG_ENABLE) isStage = false;
    if (offered == GameConfig::DISABLE_ALL) return {};
    std::string message =
        Translated(isStage ? "You are unlocked the background of song: {0}" : "You are unlocked the custom music of song: {0}");
    Prizes prizes;
    for (auto& song : LevelController::ins->listAllSong)
        if (song->isSelectBackground)
            prizes.push_back(Unlockable(isStage ? "MAP-" : "SONG-", song->id, TextUtility::FillIn(message, {song->songName}),
                                        song->disc, true));
    return prizes;
}
static Prizes Weeks() {
    Prizes prizes;
    for (auto& week : LevelController::ins->weeksInfo)
        prizes.push_back({week.weekId, TextUtility::FillIn(Translated("You are unlocked the week {0}"), {week.weekName}),
                          week.iconOP, true,
                          [number = week.week] { return LevelController::ins->IsWeekUnlocked(GameMode::StoryMode, number); },
                          [id = week.weekId] { PlayerDataKeys::SetWeekUnlocked(GameMode::StoryMode, id, true); }});
    return prizes;
}
static Prizes PrizesOf(RewardType type) {
    switch (type) {
    case RewardType::UNLOCK_CHARACTER_BF: return Singers(CharacterRole::Boyfriend);
    case RewardType::UNLOCK_CHARACTER_GF: return Singers(CharacterRole::Girlfriend);
    case RewardType::UNLOCK_CHARACTER_OP: return Singers(CharacterRole::Opponent);
    case RewardType::UNLOCK_NOTE: return Cosmetics(CosmeticKind::NoteTheme);
    case RewardType::UNLOCK_TOUCH_EFFECT: return Cosmetics(CosmeticKind::TouchEffect);
    case RewardType::UNLOCK_COMBO_TEXT: return Cosmetics(CosmeticKind::ComboText);
    case RewardType::UNLOCK_HEALTH_BAR: return Cosmetics(CosmeticKind::HealthBar);
    case RewardType::UNLOCK_BACKGROUND: return OfSongs(true);
    case RewardType::UNLOCK_MUSIC_SONG: return OfSongs(false);
    case RewardType::UNLOCK_WEEK: return Weeks();
    default: return {};
    }
}

// The one that is named, or some by chance of those that the player hasn't.
static Prizes Choose(const RewardData& reward) {
    Prizes prizes = PrizesOf(reward.rewardType);
    if (!reward.specialRewardId.empty())
        if (auto named = std::ranges::find(prizes, reward.specialRewardId, &Prize::id); named != prizes.end()) return {*named};
    std::erase_if(prizes, [](auto& prize) { return !prize.canBeDrawn || prize.isUnlocked(); });
    return Random::TakeRandom(std::move(prizes), std::max(reward.num, 0));
}

std::string RewardSystem::FindMistake(const RewardData& reward) {
    if (reward.rewardType < RewardType::UNLOCK_CHARACTER_BF) return Join(NameOf(reward.rewardType), " gives nothing");
    if (reward.num < 1 && reward.specialRewardId.empty()) return "it gives 0 of it";
    if (reward.rewardType == RewardType::GET_COIN) return "";
    if (reward.rewardType == RewardType::GET_ITEM)
        return reward.id.empty() && reward.specialRewardId.empty() ? "no ticket is named" : "";
    if (reward.specialRewardId.empty()) return "";
    Prizes prizes = PrizesOf(reward.rewardType);
    bool isKnown = std::ranges::count(prizes, reward.specialRewardId, &Prize::id) > 0;
    return isKnown ? "" : Join("there is no \"", reward.specialRewardId, "\", and any other would come in its place");
}

void RewardSystem::Grant(const std::vector<RewardData>& rewards) {
    for (auto& reward : rewards) Grant(reward);
}
void RewardSystem::Grant(const RewardData& reward) {
    if (std::string mistake = FindMistake(reward); !mistake.empty()) LogError("the reward \"", reward.id, "\": ", mistake);
    if (reward.rewardType < RewardType::UNLOCK_CHARACTER_BF) return;
    if (reward.rewardType == RewardType::GET_COIN) return GrantCoins(reward.num, reward.Icon());
    if (reward.rewardType == RewardType::GET_ITEM) {
        const std::string& ticket = reward.specialRewardId.empty() ? reward.id : reward.specialRewardId;
        PlayerDataKeys::AddGachaItemCount(ticket, reward.num);
        pendingRewards.push_back({reward.rewardType, ticket, reward.num, reward.Icon(), "", Translated(reward.description)});
        return;
    }
    Prizes prizes = Choose(reward);
    for (auto& prize : prizes) {
        prize.unlock();
        GameLog::Log("REWARD ", NameOf(reward.rewardType), " :: ", prize.id);
        pendingRewards.push_back({reward.rewardType, prize.id, 0, prize.icon, prize.name, NameForPlayer(reward.rewardType)});
    }
    if (prizes.empty()) GrantCoins(COINS_INSTEAD, RewardData().Icon());
}
void RewardSystem::GrantCoins(int coins, const Asset<Sprite>& icon) {
    PlayerDataKeys::AddPlayerCoin(coins);
    for (std::size_t i = IsShowing(); i < pendingRewards.size(); i++) // several sums are shown as one
        if (pendingRewards[i].rewardType == RewardType::GET_COIN) return void(pendingRewards[i].num += coins);
    pendingRewards.push_back({RewardType::GET_COIN, "", coins, icon, "", ""});
}

// ---- showing
void RewardSystem::OnInstanceCreated() {
    Scenes::onLoaded.Add(this, &RewardSystem::OnSceneLoaded);
    Run(DownloadResources());
}
Routine RewardSystem::DownloadResources() {
    co_await SelectedCharacterResource::Instance()->DownloadResourceManagerCor();
    co_await SelectedCosmetics::Instance()->DownloadCollectionCor();
}
void RewardSystem::OnSceneLoaded(const std::string& scene) {
    SetShown(popup, false);
    isDue = SceneNames::IsMenu(scene) && !pendingRewards.empty();
}
void RewardSystem::ShowReceived() { isDue = !pendingRewards.empty(); }
bool RewardSystem::IsShowing() const { return popup && popup->IsActive(); }

int RewardSystem::CountUnseen(RewardType type, const std::string& id) const {
    int count = 0;
    for (std::size_t i = IsShowing(); i < pendingRewards.size(); i++)
        if (pendingRewards[i].rewardType == type && pendingRewards[i].id == id) count += pendingRewards[i].num;
    return count;
}

void RewardSystem::Update() {
    if (!isDue || pendingRewards.empty() || IsShowing() || SceneNames::IsOfPlay(Scenes::ActiveName())) return;
    auto covers = [](auto* loading) { return loading && loading->bg->IsActive(); }; // each stays once it has been there
    bool isCovered = covers(Scenes::Find<SceneLoading>()) || covers(Scenes::Find<SceneLoadingIcon>());
    rest = isCovered ? 0.4f : rest - Time::realDt;
    if (rest > 0) return;
    popup = KeptTemplate<RewardReceivedPopup>("rewards/RewardReceivedPopup");
    popup->Show(pendingRewards[0]);
}
void RewardSystem::OnShown() {
    pendingRewards.erase(pendingRewards.begin());
    isDue = !pendingRewards.empty();
    if (!isDue)
        popup->object->SetActive(false);
    else
        popup->Show(pendingRewards[0]);
}
