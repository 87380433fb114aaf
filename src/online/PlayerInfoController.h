#pragma once
#include "online/PlayerPPSystem.h"

// What the player's profile tells of him.
namespace PlayerInfoController {
// How often he has started each song: `pp` is the number.
ListPlayerPPData GetNumTimePlaySongData();
void CountTimePlaySong(const std::string& song);
} // namespace PlayerInfoController
