/*
 * Maps difficulties to stage values: it names the four values of a setting for content and picks
 * the MapConfig that a difficulty uses.
 */
#include "stage/MapDataConfig.h"
#include "core/config/GameConfig.h"
#include <algorithm>

void ByDifficulty::Describe(Fields& fields, const std::string& name) {
    static constexpr const char* NAMES[] = {"Easy", "Normal", "Hard", "Hell"};
    // For "maxHealth" this gives "maxHealthEasy" for values[0] up to "maxHealthHell" for
    // values[3], so NAMES must keep the order of DifficultMode.
    for (std::size_t i = 0; i < values.size(); i++) fields((name + NAMES[i]).c_str(), values[i]);
}

void MapDataConfig::Describe(Fields& fields) {
    bfDamageReceivedRatio.Describe(fields, "bfDamageReceivedRatio");
    minTimeBetweenTwoNote.Describe(fields, "minTimeBetweenTwoNote");
    minTimeBetweenTwoSpecialNote.Describe(fields, "minTimeBetweenTwoSpecialNote");
    maxHealth.Describe(fields, "maxHealth");
    damageReceivedWhenMissNote.Describe(fields, "damageReceivedWhenMissNote");
    damageReceivedWhenPressWrongNote.Describe(fields, "damageReceivedWhenPressWrongNote");
}

MapConfig MapDataConfigV2::GetConfig(DifficultMode difficulty) const {
    MapConfig config;
    // With two entries, the index is held at 1 for every harder mode. Without entries, all values
    // stay at -1.
    if (!difficultyConfigs.empty()) config = difficultyConfigs[std::min(std::size_t(difficulty), difficultyConfigs.size() - 1)];
    // Replaces the whole config, including a minSpeed the stage has set.
    if (difficulty == DifficultMode::hell && config.enemyDamage == -1)
        config = {float(GameConfig::HELL_MODE_ENEMY_DAMAGE), GameConfig::HELL_MODE_ENEMY_DAMAGE_MIN_HEALTH,
                  float(GameConfig::HELL_MODE_MIN_SPEED)};
    return config;
}
