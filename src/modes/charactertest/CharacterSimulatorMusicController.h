#pragma once
#include "battle/MusicController.h"

// The clock of a song that waits for the player: it stops at the next note.
class CharacterSimulatorMusicController : public MusicController {
public:
    static constexpr double NEVER = 1e9;
    double nextNote = NEVER; // song time in seconds at which the clock stops

    double GetCurrentTimePlay() const override { return std::min(MusicController::GetCurrentTimePlay(), nextNote); }
};
