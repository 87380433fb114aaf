#pragma once
#include "audio/MusicPlayer.h"

// Lets the time of a song pass and plays nothing of it.
class SilentMusicPlayer : public MusicPlayer {
public:
    void Play() override { isClockRunning = true; }
    void PlayIn(double seconds) override;
    void Pause() override { isClockRunning = false; }
    void ChangeTime(double seconds) override { clockTime = place = seconds; }
    double GetTime() const override { return clockTime; }
    void Update() override;

private:
    double clockTime = 0, place = 0; // seconds; the second one is where it has been set
    bool isClockRunning = false;
};
