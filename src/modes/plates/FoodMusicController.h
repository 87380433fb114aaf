#pragma once
#include "battle/MusicController.h"

// Plays half a minute out of a song, anywhere in it: from where the opponent begins to sing to where the sides change again.
class FoodMusicController : public MusicController {
protected:
    void OnMusicLoaded() override;
};
