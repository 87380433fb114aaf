/*
 * Drives previews from the music's position, or from frame time while no music plays.
 */
#include "menus/select/preview/MenuClock.h"
#include "audio/AudioManager2.h"
#include "engine/Time.h"
#include "engine/sound/AudioSource.h"

COMPONENT(MenuClock, BPMTick);

void MenuClock::Update() {
    const AudioSource& music = *AudioManager2::Instance()->bgmSource;
    time = music.IsPlaying() ? music.GetTime() : time + Time::dt;
    // Beats count from 1: 1.3 seconds are 2.17 beats, so beat 3. Comparing with != also ticks when
    // the music jumps back.
    if (int beat = int(Beats()) + 1; beat != beatIndex) {
        beatIndex = beat;
        NotifyTick();
    }
    UpdateStepBeatSection();
}
