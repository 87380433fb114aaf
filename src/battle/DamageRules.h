#pragma once
#include "core/GameMode.h"

class MapData;

// How much health a player has, loses and gains in a battle, by its stage and difficulty. Events of the stage may change these
// values during the song.
struct DamageRules {
    float maxHealth = 0;
    float damageReceivedWhenMissNote = 0; // health that a missed note takes; 0: 1 for a short note, more for a long one
    float damageReceivedWhenPressWrongNote = 0;
    float enemyDamage = 0;              // health that each note of the opponent takes from the player
    float bfDamageReceivedRatio = 1;    // factor on damage by the opponent and the stage
    int minHPRemainWhenEnemyDamage = 0; // the opponent's notes don't lower the health below this
    float hpBonusByLongNoteRatio = 1;   // factor on the health that held notes restore

    DamageRules() = default;
    DamageRules(const MapData& map, DifficultMode difficulty);
};
