#pragma once
#include "core/GameMode.h"

class MapData;

// What a battle costs the player's health, by its stage and its difficulty. The stage and whatever helps the player may change it
// on the way.
struct DamageRules {
    float maxHealth = 0;
    float damageReceivedWhenMissNote = 0; // 0: a long note counts by its length
    float damageReceivedWhenPressWrongNote = 0;
    float enemyDamage = 0;              // of each note that the opponent sings
    float bfDamageReceivedRatio = 1;    // of that damage
    int minHPRemainWhenEnemyDamage = 0; // it takes no health below this
    float hpBonusByLongNoteRatio = 1;   // of what a held note heals

    DamageRules() = default;
    DamageRules(const MapData& map, DifficultMode difficulty);
};
