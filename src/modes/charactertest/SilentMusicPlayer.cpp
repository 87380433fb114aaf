#include "modes/charactertest/SilentMusicPlayer.h"
#include "engine/Time.h"

COMPONENT(SilentMusicPlayer, MusicPlayer);

void SilentMusicPlayer::PlayIn(double seconds) {
    clockTime -= seconds;
    isClockRunning = true;
}
void SilentMusicPlayer::Update() {
    if (isClockRunning) clockTime += Time::dt;
}
