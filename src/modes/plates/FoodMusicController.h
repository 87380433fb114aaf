#pragma once
#include "battle/MusicController.h"

// Plays about half a minute from a random place of a song, from the start of a turn of the opponent to a later change of turns.
class FoodMusicController : public MusicController {
protected:
    void OnMusicLoaded() override;
};
