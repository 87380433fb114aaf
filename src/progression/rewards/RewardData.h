#pragma once
#include "engine/Fields.h"

struct Sprite;

// What a reward gives. Those before UNLOCK_CHARACTER_BF give nothing.
enum class RewardType : int {
    UNLOCK_SONG_FREE_PLAY,
    UNLOCK_SONG_PEBBLEHOP,
    UNLOCK_SONG_SHOOTING_GAME,
    UNLOCK_SONG_TWO_BOPSTER,
    UNLOCK_SONG_CHARACTER_TEST,
    UNLOCK_SONG_RANDOM_MODE,
    UNLOCK_CHARACTER_BF,
    UNLOCK_CHARACTER_GF,
    UNLOCK_CHARACTER_OP,
    UNLOCK_NOTE,
    UNLOCK_BACKGROUND, // the stage of a song, for other songs
    UNLOCK_MUSIC_SONG, // the music of a song, for other stages
    GET_COIN,
    GET_ITEM, // tickets for a prize wheel
    UNLOCK_TOUCH_EFFECT,
    UNLOCK_COMBO_TEXT,
    UNLOCK_HEALTH_BAR,
    UNLOCK_WEEK
};

// A reward as the content describes it.
struct RewardData {
    std::string id; // id of the ticket, for GET_ITEM
    RewardType rewardType = RewardType::GET_COIN;
    int num = 1;                 // how many coins, tickets or random prizes
    std::string description;     // text for the player in English; empty: one for the type
    std::string specialRewardId; // id of a certain prize or ticket; empty: a random prize, or the ticket called `id`
    Asset<Sprite> icon;          // picture of the reward; null: one for the type

    // What the reward is worth now: coins, if the player already has all that it could unlock.
    RewardData Present() const;
    static constexpr int COINS_INSTEAD = 20; // coins for a reward that finds nothing to unlock

    Asset<Sprite> Icon() const;
    std::string Count() const;       // amount as the player reads it, e.g. "x20"; empty for a single thing
    std::string Description() const; // in the player's language, e.g. "A new singer"

    void Describe(Fields& fields) {
        fields(FIELD(id))(FIELD(rewardType))(FIELD(num))(FIELD(description))(FIELD(specialRewardId))(FIELD(icon));
    }
};
