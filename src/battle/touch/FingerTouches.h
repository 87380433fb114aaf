#pragma once
#include "battle/touch/BattleTouch.h"
#include <array>
#include <cstdint>

// The player's own fingers, the mouse, and keys that act as fingers on the lanes.
class FingerTouches : public TouchSource {
public:
    ~FingerTouches() override;
    void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override;
    void Wait() override;

private:
    struct EarlyPress {
        double time = -1; // real time; -1: the finger hasn't come down
        Vec at;           // pixels
    };
    void AddEarlyPresses(const Battle& battle, double until, std::vector<BattleTouch>& touches);

    std::array<bool, FINGERS> isDown{};             // fingers that the latest call of Read has seen on the screen
    std::array<EarlyPress, FINGERS> earlyPresses{}; // by finger: the latest press while the song stood still
    std::uint32_t lastReadFrame = 0;
};
