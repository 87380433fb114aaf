#pragma once
#include "online/PlayerPPSystem.h"

// What the player's profile tells of him, and what others get to see of it.
namespace PlayerInfoController {
// ---- How often he has started each song: `pp` is the number.
ListPlayerPPData GetNumTimePlaySongData();
void SetListTimePlaySongData(const ListPlayerPPData& list);
void CountTimePlaySong(const std::string& song);
std::optional<PlayerPPData> GetSongPlayMost();

// ---- for others
void CheckAndUpdatePlayerInfoCloud(); // in the background: what the present backend doesn't know as yet
} // namespace PlayerInfoController
