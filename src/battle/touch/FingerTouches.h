#pragma once
#include "battle/touch/BattleTouch.h"
#include <array>
#include <cstdint>

// The player's own fingers, the mouse, and four keys that each are a finger on a lane.
class FingerTouches : public TouchSource {
public:
    ~FingerTouches() override;
    void Read(const GameController& battle, double until, std::vector<BattleTouch>& touches) override;
    void Wait() override;

private:
    struct Early {
        double time = -1; // real
        Vec at;           // pixels
    };
    void PressEarly(const GameController& battle, double until, std::vector<BattleTouch>& touches);

    std::array<bool, TouchSource::FINGERS> isDown{}; // as it was told
    std::array<Early, TouchSource::FINGERS> early{}; // that have come down since the song stands still
    std::uint32_t lastFrame = 0;                     // in which it was asked
};
