/*
 * Switches the battle's automatic play on and off again, for a time that content can set.
 */
#pragma once
#include "stage/skills/IActiveSkill.h"

// The notes play themselves for some seconds.
class AutoPlaySkill : public IActiveSkill {
public:
    int autoPlayInSeconds = 5;

    AutoPlaySkill() : IActiveSkill("Auto Play") {}
    void Describe(Fields& fields);
    std::string Information() const override;
    // Replaces the inherited -1, which would mark the skill as working for one moment only.
    int EffectionDuration() const override { return autoPlayInSeconds; }
    void Activate(IStageBattle& battle) const override;
    void Deactivate(IStageBattle& battle) const override;
};
