#pragma once
#include "online/PlayerPPSystem.h"

// Figures for the player's profile, and their copy on the backend for other players.
namespace PlayerInfoController {
// ---- How often the player has started each song; `pp` holds the number.
ListPlayerPPData GetNumTimePlaySongData();
void SetListTimePlaySongData(const ListPlayerPPData& list);
void CountTimePlaySong(const std::string& song);
std::optional<PlayerPPData> GetSongPlayMost();

// ---- for other players
void CheckAndUpdatePlayerInfoCloud(); // posts what the present backend doesn't know yet, in the background
} // namespace PlayerInfoController
