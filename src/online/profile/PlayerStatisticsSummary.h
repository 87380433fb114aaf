#pragma once
#include "online/PlayerPPSystem.h"
#include "online/profile/PlayerInfoService.h"

// What the lines of a player's profile say together. A missing song has an empty id, and -1 points or plays.
struct PlayerStatisticsSummary {
    int totalPP = 0;
    PlayerPPData bestSong{"", -1}, favoriteSong{"", -1};

    explicit PlayerStatisticsSummary(const std::vector<PlayerInfoRowData>& rows);
    static PlayerStatisticsSummary Own(); // of this device's player
};
