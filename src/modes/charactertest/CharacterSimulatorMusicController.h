#pragma once
#include "battle/MusicController.h"

// The clock of a song that follows the player: it goes no further than to the next note.
class CharacterSimulatorMusicController : public MusicController {
public:
    static constexpr double NEVER = 1e9;
    double nextNote = NEVER; // seconds of the song

    double GetCurrentTimePlay() const override { return std::min(MusicController::GetCurrentTimePlay(), nextNote); }
};
