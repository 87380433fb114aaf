/*
 * Settles the health rules for one difficulty by asking the most specific setting first, then the
 * map's general one or the constants of GameConfig.
 */
#include "battle/DamageRules.h"
#include "core/config/GameConfig.h"
#include "match/ActiveBoostState.h"
#include "stage/MapData.h"

template <class N> static N Or(N value, N otherwise) { return value == -1 ? otherwise : value; } // -1: not set

DamageRules::DamageRules(const MapData& map, DifficultMode difficulty) {
    const MapDataConfig& config = map.mapDataConfig;
    MapConfig stronger = map.mapDataConfigV2.GetConfig(difficulty);
    float usual = float(GameConfig::HEALTH_DESCREASE_AMOUNT);

    maxHealth = config.maxHealth[difficulty];
    // Here 0 means not set as well, unlike in the values below, where 0 is kept. The boost
    // multiplies whichever value was found.
    if (maxHealth <= 0) maxHealth = float(map.maxHealth >= 1 ? map.maxHealth : GameConfig::MAX_HEALTH);
    maxHealth *= ActiveBoostState::GetHealthBoostRate();
    damageReceivedWhenMissNote = Or(config.damageReceivedWhenMissNote[difficulty], usual);
    // With -1 in the config and 5 in the map this gives 5; with -1 in both, the usual amount.
    damageReceivedWhenPressWrongNote =
        Or(config.damageReceivedWhenPressWrongNote[difficulty], Or(float(map.hpReduceWhenPressWrong), usual));
    enemyDamage = Or(stronger.enemyDamage, map.enemyDamage);
    minHPRemainWhenEnemyDamage = Or(stronger.minHPRemainWhenEnemyDamage, map.minHPRemainWhenEnemyDamage);
    bfDamageReceivedRatio = config.bfDamageReceivedRatio[difficulty];
    hpBonusByLongNoteRatio = GameConfig::HP_BONUS_BY_LONG_NOTE_RATIO;
}
