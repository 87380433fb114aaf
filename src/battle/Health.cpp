/*
 * Keeps the health between 0 and its maximum: changes go through SetPlayerHealth, which clamps and
 * announces them, except that Decrease itself handles running out.
 */
#include "battle/Health.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include <algorithm>

void Health::ResetHealthIncreaseRatio() { healthGainPerHit = float(GameConfig::HEALTH_INCREASE_AMOUNT); }

void Health::Reset(float max) {
    MAX_HEALTH = max;
    SetPlayerHealth(max / 2);
}

void Health::SetMaxHealth(float max) {
    MAX_HEALTH = std::max(0.f, max);
    SetPlayerHealth(currentHealth);
}

void Health::SetPlayerHealth(float health) {
    currentHealth = std::clamp(health, 0.f, MAX_HEALTH);
    onChanged.Raise();
}

void Health::RefillHealth(int percent) {
    GameLog::Log("REFILL HEALTH");
    Increase(int(MAX_HEALTH * float(percent) / 100));
}

void Health::Increase(int hits) { SetPlayerHealth(currentHealth + healthGainPerHit * float(hits)); }

void Health::Decrease(float amount, int floor) {
    // Health 30, damage 50 and floor 10 leave 10. Health 5.5 under that floor can fall no lower
    // than 5.
    float left = std::max(currentHealth - amount, float(std::min(int(currentHealth), floor)));
    if (left > 0) return SetPlayerHealth(left);
    currentHealth = 0;
    onDie.Raise();
}
