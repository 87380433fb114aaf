#pragma once
#include "battle/touch/BattleTouch.h"

// Perfect fingers: they come down when a note reaches its line, and hold it to its end.
class BotTouches : public TouchSource {
public:
    explicit BotTouches(double secondsLate = 0) : secondsLate(secondsLate) {}
    void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override;

private:
    double secondsLate;
};
