/*
 * Condenses profile rows into a points total, a best song and a favourite song; Own fills the same
 * three from this device's data instead.
 */
#include "online/profile/PlayerStatisticsSummary.h"
#include "engine/data/Number.h"
#include "online/PlayerInfoController.h"
#include <algorithm>

PlayerStatisticsSummary::PlayerStatisticsSummary(const std::vector<PlayerInfoRowData>& rows) {
    auto isWorse = [](const PlayerPPData& a, const PlayerPPData& b) { return a.pp < b.pp; };
    for (auto& row : rows) {
        PlayerPPData line{row.SubData(), ToInt(row.score)};
        switch (row.Type()) {
        // The start value of -1 lets even a row with 0 points win; on a tie the earlier row stays.
        case PlayerInfoRowType::MaxPPOfSong: bestSong = std::max(bestSong, line, isWorse); break;
        case PlayerInfoRowType::FavoriteSong: favoriteSong = std::max(favoriteSong, line, isWorse); break;
        default: totalPP = line.pp;
        }
    }
}

PlayerStatisticsSummary PlayerStatisticsSummary::Own() {
    // No rows leave the defaults, which stand wherever value_or finds nothing.
    PlayerStatisticsSummary own({});
    own.totalPP = PlayerPPSystem::GetAllSongPPSum();
    own.bestSong = PlayerPPSystem::GetBestSongPP().value_or(own.bestSong);
    own.favoriteSong = PlayerInfoController::GetSongPlayMost().value_or(own.favoriteSong);
    return own;
}
