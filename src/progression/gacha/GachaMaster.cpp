/*
 * Decides which prize wheels are open and whether the player can pay for a round. It also tells
 * the song results which tickets to give, through a function that is installed once.
 */
#include "progression/gacha/GachaMaster.h"
#include "battle/ResultHandOver.h"
#include "core/GameClock.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/data/RecordAsset.h"
#include <algorithm>

ASSET(ItemMaster, ReadRecord<ItemMaster>);
ASSET(GachaMasterCollection, ReadRecord<GachaMasterCollection>);

void GachaMaster::Describe(Fields& fields) {
    fields(FIELD(id))(FIELD(itemRequire))(FIELD(numItemPerRound))(FIELD(description))(FIELD(listRewards))(FIELD(startTime))(
        FIELD(endTime))(FIELD(customGachaPopup));
}

bool GachaMaster::IsOpen() const {
    // A wheel without a positive weight counts as closed, because GachaDrawer::WhichWins would
    // have no prize to choose.
    bool hasPrizes = std::ranges::any_of(listRewards, [](auto& reward) { return reward.weight > 0; });
    return itemRequire && hasPrizes && GameClock::IsWithin(startTime, endTime);
}

// Needs a wheel whose itemRequire is set, which IsOpen checks.
bool GachaMaster::CanDraw() const { return PlayerDataKeys::GetGachaItemCount(itemRequire->id) >= numItemPerRound; }

std::vector<GachaMaster> GachaMasterCollection::GetActiveGachas() const {
    std::vector<GachaMaster> active;
    std::ranges::copy_if(listGachaMaster, std::back_inserter(active), &GachaMaster::IsOpen);
    return active;
}

void GachaMasterCollection::EnableTicketsForSongs() {
    // The open wheels are looked up at each call, so the tickets follow the start and end times.
    // If the collection can't be loaded, the list is empty.
    ResultHandOver::GetActiveGachaItems = [] {
        std::vector<Asset<ItemMaster>> tickets;
        if (auto collection = Resources::Load<GachaMasterCollection>("gacha/GachaMasterCollection"))
            for (auto& gacha : collection->GetActiveGachas()) tickets.push_back(gacha.itemRequire);
        return tickets;
    };
}
