#pragma once
#include "stage/skills/IActiveSkill.h"

// Gives back a part of the player's health.
class HealingSkill : public IActiveSkill {
public:
    int refillRate = 50; // percent of the health bar

    HealingSkill() : IActiveSkill("Healing") {}
    void Describe(Fields& fields);
    std::string Information() const override;
    void Activate(IStageBattle& battle) const override;
};
