#pragma once
#include "engine/Event.h"

// What the player of a battle still bears, and how much it can be.
class Health {
public:
    float currentHealth = 0, MAX_HEALTH = 0;
    Event<> onChanged;
    Event<> onDie; // in place of the other one

    Health() { ResetHealthIncreaseRatio(); }

    void Reset(float max); // half of it
    void SetMaxHealth(float max);
    void SetPlayerHealth(float health);
    float Part() const { return MAX_HEALTH > 0 ? currentHealth / MAX_HEALTH : 0; } // 0 to 1

    void RefillHealth(int percent); // of all; each of its points counts as a hit
    void Increase(int hits);
    // The damage stops at the floor; one above the present health doesn't raise it. A negative amount heals.
    void Decrease(float amount, int floor = 0);

    void ChangeHealthIncreaseRatio(float gain) { healthGainPerHit = gain; }
    void ResetHealthIncreaseRatio();

private:
    float healthGainPerHit = 1;
};
