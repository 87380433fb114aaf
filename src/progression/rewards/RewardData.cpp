/*
 * Works out how a reward is presented: what it is worth now, and its amount, text and picture.
 * Fields set in the content win over the defaults for the type. Present asks Prize whether
 * anything is left to unlock and otherwise swaps the reward for coins, matching the fallback in
 * RewardSystem::Grant.
 */
#include "progression/rewards/RewardData.h"
#include "core/text/TextTranslator.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/draw/Sprite.h"
#include "progression/rewards/Prize.h"

RewardData RewardData::Present() const {
    // Coins and tickets must skip the prize check: Prize lists nothing for them, so they would
    // turn into 20 coins. Types before UNLOCK_CHARACTER_BF are returned unchanged too. The test
    // relies on the order of the enum.
    bool unlocks =
        rewardType >= RewardType::UNLOCK_CHARACTER_BF && rewardType != RewardType::GET_COIN && rewardType != RewardType::GET_ITEM;
    if (!unlocks || Prize::IsAnyLeft(*this)) return *this;
    // A fresh RewardData is of type GET_COIN, so the result takes neither the icon nor the
    // description of the original.
    RewardData coins;
    coins.num = COINS_INSTEAD;
    return coins;
}

// Gives "x20" for 20, but nothing for 1 or 0.
std::string RewardData::Count() const { return num > 1 ? Join("x", num) : ""; }

std::string RewardData::Description() const {
    // The content's own text goes through the translator as well, so it is written in English
    // there.
    if (!description.empty()) return Translated(description);
    switch (rewardType) {
    case RewardType::UNLOCK_CHARACTER_BF: return Translated("A new singer");
    case RewardType::UNLOCK_CHARACTER_GF: return Translated("A new companion");
    case RewardType::UNLOCK_CHARACTER_OP: return Translated("A new opponent");
    case RewardType::UNLOCK_NOTE: return Translated("A new look for the notes");
    case RewardType::UNLOCK_BACKGROUND: return Translated("A stage for any song");
    case RewardType::UNLOCK_MUSIC_SONG: return Translated("A song for any stage");
    case RewardType::GET_COIN: return Translated("Coins");
    case RewardType::GET_ITEM: return Translated("Tickets for the prize wheel");
    case RewardType::UNLOCK_TOUCH_EFFECT: return Translated("New sparks for your hits");
    case RewardType::UNLOCK_COMBO_TEXT: return Translated("New words for your hits");
    case RewardType::UNLOCK_HEALTH_BAR: return Translated("A new health bar");
    case RewardType::UNLOCK_WEEK: return Translated("A week of the story");
    default: return "";
    }
}

static const char* PictureOf(RewardType type) {
    switch (type) {
    case RewardType::GET_COIN: return "ui/icons/Coin";
    case RewardType::GET_ITEM: return "gacha/Ticket";
    case RewardType::UNLOCK_CHARACTER_BF: return "rewards/Prizes/Singer";
    case RewardType::UNLOCK_CHARACTER_GF: return "rewards/Prizes/Companion";
    case RewardType::UNLOCK_NOTE: return "rewards/Prizes/Notes";
    case RewardType::UNLOCK_TOUCH_EFFECT: return "rewards/Prizes/Splash";
    case RewardType::UNLOCK_COMBO_TEXT: return "rewards/Prizes/Words";
    case RewardType::UNLOCK_HEALTH_BAR: return "rewards/Prizes/Bar";
    // Opponents, stages, music and weeks share the parcel picture.
    default: return "rewards/Parcel";
    }
}

Asset<Sprite> RewardData::Icon() const { return icon ? icon : Resources::Load<Sprite>(PictureOf(rewardType)); }
