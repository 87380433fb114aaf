#pragma once
#include "engine/Fields.h"

struct Sprite;

// The first six give nothing as yet.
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
    UNLOCK_MUSIC_SONG, // a song, for other stages
    GET_COIN,
    GET_ITEM, // tickets of a gacha
    UNLOCK_TOUCH_EFFECT,
    UNLOCK_COMBO_TEXT,
    UNLOCK_HEALTH_BAR,
    UNLOCK_WEEK
};

// What an achievement, a day, a week of an event or a wheel gives.
struct RewardData {
    std::string id; // of the ticket
    RewardType rewardType = RewardType::GET_COIN;
    int num = 1;                 // coins, tickets, or things drawn from those that are still locked
    std::string description;     // in English; empty: what the type says
    std::string specialRewardId; // this very thing, or this ticket; empty: drawn, or by `id`
    Asset<Sprite> icon;          // none: that of the type

    // What it is worth now: coins, once the player has all that it could unlock.
    RewardData Present() const;
    static constexpr int COINS_INSTEAD = 20;

    Asset<Sprite> Icon() const;
    std::string Count() const;       // "x20"; empty for one
    std::string Description() const; // in the player's language: "A new singer"

    void Describe(Fields& fields) {
        fields(FIELD(id))(FIELD(rewardType))(FIELD(num))(FIELD(description))(FIELD(specialRewardId))(FIELD(icon));
    }
};
