/*
 * Cuts a random stretch out of the loaded song and sets its bounds before the base class
 * continues.
 */
#include "modes/plates/FoodMusicController.h"
#include "audio/MusicPlayer.h"
#include "core/config/GameConfig.h"
#include "engine/Random.h"

COMPONENT(FoodMusicController, MusicController);

void FoodMusicController::OnMusicLoaded() {
    float length = float(musicPlayer->GetLength()), window = GameConfig::TIME_FOOD_SONG;
    // A 90-second song with a 30-second window starts somewhere from 0 to 60; a song shorter than
    // the window starts from 0.
    float start = Random::Between(0, std::max(0.f, length - window));
    if (auto* note = GetNextNoteSwap(start, PLAYER)) start = note->start_time;
    float end = start + window;
    if (auto* note = GetNextNoteSwap(end, BOTH)) end = note->start_time;
    currentSong.startTime = start;
    currentSong.endTime = std::min(end, length);
    MusicController::OnMusicLoaded();
}
