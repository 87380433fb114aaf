#pragma once
#include "audio/MusicPlayer.h"

// Lets the time of a song pass without any sound.
class SilentMusicPlayer : public MusicPlayer {
public:
    void Play() override { isClockRunning = true; }
    void PlayIn(double seconds) override;
    void Pause() override { isClockRunning = false; }
    void ChangeTime(double seconds) override { clockTime = chosenTime = seconds; }
    double GetTime() const override { return clockTime; }
    void Update() override;

private:
    double clockTime = 0;  // song time in seconds
    double chosenTime = 0; // song time in seconds that was last chosen by ChangeTime
    bool isClockRunning = false;
};
