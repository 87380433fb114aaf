#pragma once
#include "online/PlayerPPSystem.h"
#include "online/profile/PlayerInfoService.h"

// What the lines of a player's profile say together.
struct PlayerStatisticsSummary {
    int totalPP = 0;
    PlayerPPData bestSong{"", -1};     // an empty id: the profile has no such line
    PlayerPPData favoriteSong{"", -1}; // `pp` is the number of plays; an empty id: the profile has no such line

    explicit PlayerStatisticsSummary(const std::vector<PlayerInfoRowData>& rows);
    static PlayerStatisticsSummary Own(); // the profile of this device's player
};
