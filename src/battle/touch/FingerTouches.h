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
    struct Early {
        double time = -1; // real time; -1: none
        Vec at;           // pixels
    };
    void PressEarly(const Battle& battle, double until, std::vector<BattleTouch>& touches);

    std::array<bool, TouchSource::FINGERS> isDown{}; // as last reported
    std::array<Early, TouchSource::FINGERS> early{}; // fingers that came down while the song stood still
    std::uint32_t lastReadFrame = 0;
};
