#include "modes/charactertest/SilentMusicPlayer.h"
#include "engine/Time.h"

COMPONENT(SilentMusicPlayer, MusicPlayer);

void SilentMusicPlayer::PlayIn(double seconds) {
    clockTime = place - seconds; // also where it was held on its way there
    isClockRunning = true;
}
void SilentMusicPlayer::Update() {
    if (isClockRunning) clockTime += Time::dt;
}
