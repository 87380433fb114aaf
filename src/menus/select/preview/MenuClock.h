#pragma once
#include "stage/BPMTick.h"

// The beat of the menus' music, for whatever a list shows. While there is none, it goes on by itself.
class MenuClock : public BPMTick {
public:
    static constexpr int TEMPO = 100, BEATS = 64; // of the music, until it begins again

    MenuClock() { bpm = TEMPO; }
    void Update() override;
    double GetCurrentTimePlay() const override { return time; }
    double Beats() const { return time * bpm / 60; }

private:
    double time = 0; // seconds of the music
};
