#include "modes/charactertest/SilentMusicPlayer.h"
#include "engine/Time.h"

COMPONENT(SilentMusicPlayer, MusicPlayer);

void SilentMusicPlayer::PlayIn(double seconds) {
    clockTime = place - seconds; // even if the clock was stopped during the count-in
    isClockRunning = true;
}

void SilentMusicPlayer::Update() {
    if (isClockRunning) clockTime += Time::dt;
}
