#pragma once
#include "stage/BPMTick.h"

// The beat of the menus' music, for previews. If no music is playing, the beat goes on by itself.
class MenuClock : public BPMTick {
public:
    static constexpr int TEMPO = 100; // beats a minute
    static constexpr int BEATS = 64;  // the music repeats after so many beats

    MenuClock() { bpm = TEMPO; }
    void Update() override;
    double GetCurrentTimePlay() const override { return time; }
    double Beats() const { return time * bpm / 60; }

private:
    double time = 0; // seconds into the music
};
