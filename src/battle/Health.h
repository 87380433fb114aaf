#pragma once
#include "engine/Event.h"

// The health of a battle's player.
class Health {
public:
    float currentHealth = 0, MAX_HEALTH = 0;
    Event<> onChanged;
    Event<> onDie; // health has run out; raised in place of onChanged

    Health() { ResetHealthIncreaseRatio(); }

    void Reset(float max); // starts with half of `max`
    void SetMaxHealth(float max);
    void SetPlayerHealth(float health);
    float Fraction() const { return MAX_HEALTH > 0 ? currentHealth / MAX_HEALTH : 0; } // 0 to 1

    void RefillHealth(int percent); // percent of MAX_HEALTH, multiplied by the gain per hit
    void Increase(int hits);        // heals as much as so many hits
    // Damage doesn't lower the health below `floor`. A floor above the present health doesn't raise it. A negative amount heals.
    void Decrease(float amount, int floor = 0);

    void ChangeHealthIncreaseRatio(float gain) { healthGainPerHit = gain; }
    void ResetHealthIncreaseRatio();

private:
    float healthGainPerHit = 1;
};
