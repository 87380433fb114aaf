#include "menus/select/lists/CosmeticListController.h"
#include "core/storage/PlayerDataKeys.h"

COMPONENT(CosmeticListController, CharacterSelect);

void CosmeticListController::Describe(Fields& fields) { fields(FIELD(kind))(FIELD(coins)); }

std::vector<SelectItem> CosmeticListController::LoadItems() {
    auto collection = SelectedCosmetics::Instance()->GetCollection(kind);
    std::vector<SelectItem> things;
    for (auto& thing : collection->characterResources) {
        if (thing.isFree) PlayerDataKeys::SetCharacterUnlocked(selectId, thing.id, true);
        int price = thing.canUnlockByAds && things.size() % 2 == 0 ? coins : 0;
        things.push_back({{collection, &thing}, "", {.coins = price, .canUnlockByAds = thing.canUnlockByAds}, true});
    }
    return things;
}
