#pragma once
#include "online/PlayerPPSystem.h"
#include "online/profile/PlayerInfoService.h"

// What the lines of a player's table say together. Songs have no id, and less than 0 points or plays, where there is none.
struct PlayerStatisticsSummary {
    int totalPP = 0;
    PlayerPPData bestSong{"", -1}, favoriteSong{"", -1};

    explicit PlayerStatisticsSummary(const std::vector<PlayerInfoRowData>& rows);
    static PlayerStatisticsSummary Own(); // of who plays here
};
