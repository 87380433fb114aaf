/*
 * Offers one kind of cosmetics as a select list.
 */
#include "menus/select/CosmeticListController.h"

COMPONENT(CosmeticListController, CharacterSelect);

void CosmeticListController::Describe(Fields& fields) { fields(FIELD(kind))(FIELD(coins)); }

std::vector<SelectItem> CosmeticListController::LoadItems() {
    auto collection = SelectedCosmetics::Instance()->GetCollection(kind);
    std::vector<SelectItem> things;
    // The size is read before the thing is added: with coins = 50, the first costs 50, the second
    // 0, the third 50.
    for (auto& thing : collection->characterResources)
        things.push_back(
            {{collection, &thing}, "", {.coins = things.size() % 2 ? 0 : coins, .canUnlockByAds = thing.canUnlockByAds}});
    return things;
}
