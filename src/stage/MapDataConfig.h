#pragma once
#include "core/GameMode.h"
#include "engine/Fields.h"
#include <array>

// A value for each difficulty; in content "maxHealthEasy" to "maxHealthHell".
struct ByDifficulty {
    std::array<float, 4> values{-1, -1, -1, -1}; // -1: not set

    float operator[](DifficultMode difficulty) const { return values[std::size_t(difficulty)]; }
    void Describe(Fields& fields, const std::string& name);
};

// How hard a stage is to the player.
struct MapDataConfig {
    ByDifficulty bfDamageReceivedRatio{{0, 1, 1, 1}};       // of the damage that the opponent's notes do
    ByDifficulty minTimeBetweenTwoNote{{0.2f, -1, -1, -1}}; // seconds; closer notes of the player are left out
    ByDifficulty minTimeBetweenTwoSpecialNote;
    ByDifficulty maxHealth;
    ByDifficulty damageReceivedWhenMissNote, damageReceivedWhenPressWrongNote;

    void Describe(Fields& fields);
};

// What a difficulty changes on the stage itself; -1: nothing.
struct MapConfig {
    float enemyDamage = -1;
    int minHPRemainWhenEnemyDamage = -1;
    float minSpeed = -1; // of the notes, as a factor of the usual speed

    void Describe(Fields& fields) { fields(FIELD(enemyDamage))(FIELD(minHPRemainWhenEnemyDamage))(FIELD(minSpeed)); }
};
struct MapDataConfigV2 {
    std::vector<MapConfig> difficultyConfigs; // from easy on; the last one holds for all that follow

    MapConfig GetConfig(DifficultMode difficulty) const;
    void Describe(Fields& fields) { fields(FIELD(difficultyConfigs)); }
};
