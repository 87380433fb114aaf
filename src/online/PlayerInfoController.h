#pragma once
#include "online/PlayerPPSystem.h"

// Counts how often the player has started each song, and posts the player's profile to the backend, where other players see it.
namespace PlayerInfoController {
// ---- starts of songs; `pp` is their number
ListPlayerPPData GetNumTimePlaySongData();
void SetListTimePlaySongData(const ListPlayerPPData& list);
void CountTimePlaySong(const std::string& song);
std::optional<PlayerPPData> GetSongPlayMost(); // the song that was started most often; none: no song was started

void CheckAndUpdatePlayerInfoCloud(); // posts, in the background, what the present backend doesn't know yet
} // namespace PlayerInfoController
