#pragma once
#include "battle/touch/BattleTouch.h"

// Perfect fingers: they come down when a note is on its line, and hold it to its end.
class BotTouches : public TouchSource {
public:
    explicit BotTouches(double shift = 0) : shift(shift) {}
    void Read(const GameController& battle, double until, std::vector<BattleTouch>& touches) override;

private:
    double shift; // seconds by which they come late
};
