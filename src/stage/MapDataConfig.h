#pragma once
#include "core/GameMode.h"
#include "engine/Fields.h"
#include <array>

// A value for each difficulty. Content names them one by one, such as "maxHealthEasy" to "maxHealthHell".
struct ByDifficulty {
    std::array<float, 4> values{-1, -1, -1, -1}; // -1: not set

    float operator[](DifficultMode difficulty) const { return values[int(difficulty)]; }
    void Describe(Fields& fields, const std::string& name);
};

// How hard a stage is to the player.
struct MapDataConfig {
    ByDifficulty bfDamageReceivedRatio{{0, 1, 1, 1}};       // factor of the damage that the opponent's notes do
    ByDifficulty minTimeBetweenTwoNote{{0.2f, -1, -1, -1}}; // seconds; closer notes of the player are left out
    ByDifficulty minTimeBetweenTwoSpecialNote;
    ByDifficulty maxHealth;
    ByDifficulty damageReceivedWhenMissNote, damageReceivedWhenPressWrongNote;

    void Describe(Fields& fields);
};

// Values that a difficulty changes on the stage; -1: no change.
struct MapConfig {
    float enemyDamage = -1;
    int minHPRemainWhenEnemyDamage = -1;
    float minSpeed = -1; // lowest speed of the notes, as a factor of the usual one

    void Describe(Fields& fields) { fields(FIELD(enemyDamage))(FIELD(minHPRemainWhenEnemyDamage))(FIELD(minSpeed)); }
};

// A MapConfig for each difficulty.
struct MapDataConfigV2 {
    std::vector<MapConfig> difficultyConfigs; // from easy on; the last one also holds for harder ones

    MapConfig GetConfig(DifficultMode difficulty) const;
    void Describe(Fields& fields) { fields(FIELD(difficultyConfigs)); }
};
