#pragma once
#include "stage/skills/BaseSkill.h"

// Multiplies the coins for a won song.
class IncreaseCoinSkill : public BaseSkill {
public:
    int xTimes = 2;

    IncreaseCoinSkill() : BaseSkill("Coin bonus") {}
    void Describe(Fields& fields);
    std::string Information() const override;
    std::string ExtraInfo() const override { return Join("x", xTimes); }
};
