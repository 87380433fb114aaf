#include "modes/charactertest/SilentMusicPlayer.h"
#include "engine/Time.h"

COMPONENT(SilentMusicPlayer, MusicPlayer);

void SilentMusicPlayer::PlayIn(double seconds) {
    clockTime = chosenTime - seconds; // a pause may have stopped clockTime during the last count-in
    isClockRunning = true;
}

void SilentMusicPlayer::Update() {
    if (isClockRunning) clockTime += Time::dt;
}
