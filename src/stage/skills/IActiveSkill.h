#pragma once
#include "stage/skills/BaseSkill.h"

class IStageBattle;

// A skill that the player sets off in the middle of a song. It may work for a while, and refills before it can be used again.
class IActiveSkill : public BaseSkill {
public:
    int refillTimeInSeconds = 30;

    using BaseSkill::BaseSkill;
    void Describe(Fields& fields) {
        BaseSkill::Describe(fields);
        fields(FIELD(refillTimeInSeconds));
    }

    virtual int EffectionDuration() const { return -1; } // seconds for which the skill works; below 1: only one moment
    virtual void Activate(IStageBattle& battle) const = 0;
    virtual void Deactivate(IStageBattle&) const {} // called once, when EffectionDuration() is over
};
