/*
 * Turns a reward's type and optional prize id into concrete prizes that can be unlocked. AllOf
 * lists the candidates of a type from the character, cosmetic, song or week data, and WhatIsLeft
 * reduces them to what the player can still get. Choose and IsAnyLeft both build on WhatIsLeft, so
 * a preview and the actual grant follow the same rules. FindMistake and FindUnreachable check the
 * content instead and change nothing. The lists are built anew on each call, and each prize
 * carries its own functions to test and set its lock.
 */
#include "progression/rewards/Prize.h"
#include "core/storage/InUseSlot.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/Random.h"
#include "engine/draw/Sprite.h"
#include "progression/rewards/RewardData.h"
#include "songs/Catalogue.h"
#include "songs/Weeks.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <algorithm>

using Prizes = std::vector<Prize>;

// The functions capture prefix and id by value, so a prize stays usable after its source list is
// gone. The prefix keeps apart things that share an id, such as the stage and the music of one
// song. An id that contains "default-" is never drawn at random, whatever the caller passes.
static Prize Unlockable(const std::string& prefix, const std::string& id, std::string name, Asset<Sprite> icon, bool canBeDrawn) {
    return {id,
            std::move(name),
            std::move(icon),
            canBeDrawn && id.find("default-") == std::string::npos,
            [=] { return PlayerDataKeys::IsCharacterUnlocked(prefix, id); },
            [=] { PlayerDataKeys::SetCharacterUnlocked(prefix, id, true); }};
}

// Items that are free or not open to ads are listed as well, but with canBeDrawn false: a reward
// can still give them by naming their id.
static Prizes FromCollection(const InUseSlot& slot, const Asset<CharacterResourceCollection>& collection) {
    Prizes prizes;
    for (auto& item : collection->characterResources)
        prizes.push_back(
            Unlockable(slot.prefix, item.id, TranslatedIfKnown(item.Name), item.Icon, item.canUnlockByAds && !item.isFree));
    return prizes;
}

static Prizes Singers(CharacterRole role) {
    return FromCollection(SelectedCharacterResource::SlotOf(role), SelectedCharacterResource::Instance()->GetCollection(role));
}

static Prizes Cosmetics(CosmeticKind kind) {
    // A kind that isn't offered has no prizes, so rewards of that type end up as coins in
    // RewardSystem::Grant.
    if (!SelectedCosmetics::IsOffered(kind)) return {};
    return FromCollection(SelectedCosmetics::SlotOf(kind), SelectedCosmetics::Instance()->GetCollection(kind));
}

// The stages of songs, or their music. If the configuration offers only one of the two, it takes the place of the other.
static Prizes StagesOrMusic(bool isStage) {
    // The switch must come before the message and the loop, as both depend on isStage. With
    // CUSTOM_MAP_ENABLE, for example, an UNLOCK_MUSIC_SONG reward lists stages, shows the stage
    // text and unlocks under the MAP prefix.
    int offered = GameConfig::CUSTOM_MAP_OR_SONG_ENABLE;
    if (offered == GameConfig::CUSTOM_MAP_ENABLE) isStage = true;
    if (offered == GameConfig::CUSTOM_SONG_ENABLE) isStage = false;
    if (offered == GameConfig::DISABLE_ALL) return {};
    std::string message =
        Translated(isStage ? "You are unlocked the background of song: {0}" : "You are unlocked the custom music of song: {0}");
    Prizes prizes;
    // Stages need a song marked isSelectBackground; music takes every song. The tutorial is left
    // out of both.
    for (auto& song : Catalogue::ins->listAllSong)
        if ((song->isSelectBackground || !isStage) && song->id != Song::TutorialId)
            prizes.push_back(Unlockable((isStage ? InUseSlot::MAP : InUseSlot::SONG).prefix, song->id,
                                        TextUtility::FillIn(message, {song->songName}), song->disc, true));
    return prizes;
}

// Rewards name a week by its weekId, while the lock is tested and set by its number. The functions
// copy that number and so don't depend on the week object.
static Prizes StoryWeeks() {
    Prizes prizes;
    for (auto& week : Weeks::OfMode(GameMode::StoryMode))
        prizes.push_back({week.weekId,
                          TextUtility::FillIn(Translated("You are unlocked the week {0}"), {TranslatedIfKnown(week.weekName)}),
                          week.iconOP, true, [number = week.week] { return Weeks::IsWeekUnlocked(GameMode::StoryMode, number); },
                          [number = week.week] { Weeks::UnlockWeek(number, GameMode::StoryMode); }});
    return prizes;
}

// Types without a case, such as GET_COIN, GET_ITEM and those that give nothing, yield an empty
// list. Callers must sort these out first if an empty list would mean "all owned" to them. A new
// unlocking type needs a case here.
static Prizes AllOf(RewardType type) {
    switch (type) {
    case RewardType::UNLOCK_CHARACTER_BF: return Singers(CharacterRole::Boyfriend);
    case RewardType::UNLOCK_CHARACTER_GF: return Singers(CharacterRole::Girlfriend);
    case RewardType::UNLOCK_CHARACTER_OP: return Singers(CharacterRole::Opponent);
    case RewardType::UNLOCK_NOTE: return Cosmetics(CosmeticKind::NoteTheme);
    case RewardType::UNLOCK_TOUCH_EFFECT: return Cosmetics(CosmeticKind::TouchEffect);
    case RewardType::UNLOCK_COMBO_TEXT: return Cosmetics(CosmeticKind::ComboText);
    case RewardType::UNLOCK_HEALTH_BAR: return Cosmetics(CosmeticKind::HealthBar);
    case RewardType::UNLOCK_BACKGROUND: return StagesOrMusic(true);
    case RewardType::UNLOCK_MUSIC_SONG: return StagesOrMusic(false);
    case RewardType::UNLOCK_WEEK: return StoryWeeks();
    default: return {};
    }
}

static Prizes WhatIsLeft(const RewardData& reward) {
    Prizes prizes = AllOf(reward.rewardType);
    // The named prize is looked up before the filter below, so it is given even if canBeDrawn is
    // false. If it is already unlocked, the reward falls back to a random draw, except for weeks.
    // An id that matches no prize also leads to the draw, which is why FindMistake reports it.
    auto named = std::ranges::find(prizes, reward.specialRewardId, &Prize::id);
    if (!reward.specialRewardId.empty() && named != prizes.end()) {
        if (!named->isUnlocked()) return {*named};
        if (reward.rewardType == RewardType::UNLOCK_WEEK) return {}; // no random week instead: the story sets the order
    }
    std::erase_if(prizes, [](auto& prize) { return !prize.canBeDrawn || prize.isUnlocked(); });
    return prizes;
}

Prizes Prize::Choose(const RewardData& reward) {
    // With num 0 and a named prize, max(0, 1) asks for one; with num 3 and no name it asks for
    // three.
    int least = reward.specialRewardId.empty() ? 0 : 1; // a reward that names its prize needs no number
    return Random::TakeRandom(WhatIsLeft(reward), std::max(reward.num, least));
}

bool Prize::IsAnyLeft(const RewardData& reward) { return !WhatIsLeft(reward).empty(); }

// Searches all prizes of the type, unlocked or not, so it also finds those that the player already
// has. The prize is returned as a copy because the list is local.
std::optional<Prize> Prize::Find(RewardType type, const std::string& id) {
    Prizes prizes = AllOf(type);
    auto found = std::ranges::find(prizes, id, &Prize::id);
    return found == prizes.end() ? std::nullopt : std::optional(*found);
}

std::vector<std::string> Prize::FindUnreachable(const std::vector<RewardData>& rewards) {
    auto singers = [](CharacterRole role) { return SelectedCharacterResource::Instance()->GetCollection(role); };
    auto looks = [](CosmeticKind kind) { return SelectedCosmetics::Instance()->GetCollection(kind); };
    // Reads the collections directly rather than through AllOf, so kinds that aren't offered at
    // present are checked too. Stages, music and weeks are not covered.
    const std::pair<std::optional<RewardType>, Asset<CharacterResourceCollection>> ALL[] = {
        {RewardType::UNLOCK_CHARACTER_BF, singers(CharacterRole::Boyfriend)},
        {RewardType::UNLOCK_CHARACTER_GF, singers(CharacterRole::Girlfriend)},
        {RewardType::UNLOCK_CHARACTER_OP, singers(CharacterRole::Opponent)},
        {RewardType::UNLOCK_NOTE, looks(CosmeticKind::NoteTheme)},
        {RewardType::UNLOCK_TOUCH_EFFECT, looks(CosmeticKind::TouchEffect)},
        {RewardType::UNLOCK_COMBO_TEXT, looks(CosmeticKind::ComboText)},
        {RewardType::UNLOCK_HEALTH_BAR, looks(CosmeticKind::HealthBar)},
        {std::nullopt, looks(CosmeticKind::CountDown)}}; // no reward unlocks count-downs
    std::vector<std::string> unreachable;
    for (auto& [type, collection] : ALL)
        for (auto& thing : collection->characterResources) {
            // Only a reward that names the id counts, as a random draw can't yield a thing without
            // canUnlockByAds. For count-downs the type is nullopt, which equals no reward type, so
            // they are reachable only if free or open to ads.
            auto isGiven = [&](auto& reward) { return reward.rewardType == type && reward.specialRewardId == thing.id; };
            if (!thing.canUnlockByAds && !thing.isFree && std::ranges::none_of(rewards, isGiven)) unreachable.push_back(thing.id);
        }
    return unreachable;
}

// The order of the checks matters: coins and tickets must return before the prize lookup, because
// AllOf has no list for them and any id would look unknown.
std::string Prize::FindMistake(const RewardData& reward) {
    if (reward.rewardType < RewardType::UNLOCK_CHARACTER_BF) return Join(NameOf(reward.rewardType), " gives nothing");
    // A named prize passes with num 0, since Choose raises the number to 1.
    if (reward.num < 1 && reward.specialRewardId.empty()) return "it gives 0 of it";
    if (reward.rewardType == RewardType::GET_COIN) return "";
    if (reward.rewardType == RewardType::GET_ITEM)
        return reward.id.empty() && reward.specialRewardId.empty() ? "no ticket is named" : "";
    if (reward.specialRewardId.empty()) return "";
    // The lookup depends on the current configuration: an id of a kind that isn't offered is
    // reported as unknown.
    Prizes prizes = AllOf(reward.rewardType);
    bool isKnown = std::ranges::count(prizes, reward.specialRewardId, &Prize::id) > 0;
    return isKnown ? "" : Join("there is no \"", reward.specialRewardId, "\", and any other would come in its place");
}
