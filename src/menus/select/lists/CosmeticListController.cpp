/*
 * Lists the cosmetics of one `kind` and tells the shared selection screen how to load them. `kind`
 * picks both the collection and the component type as which a cosmetic is loaded, so a new kind
 * needs its own case in HowToLoad unless the base class's loader suits it.
 */
#include "menus/select/lists/CosmeticListController.h"
#include "battle/display/HealthBar.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "core/storage/PlayerDataKeys.h"
#include "stage/cosmetics/IntroData.h"
#include "stage/cosmetics/NoteThemeData.h"
#include "stage/cosmetics/TouchEffect.h"

COMPONENT(CosmeticListController, CharacterSelect);

void CosmeticListController::Describe(Fields& fields) { fields(FIELD(kind))(FIELD(coins)); }

CharacterSelect::Loader CosmeticListController::HowToLoad() const {
    switch (kind) {
    case CosmeticKind::HealthBar: return &CharacterResource::LoadAs<HealthBar>;
    case CosmeticKind::NoteTheme: return &CharacterResource::LoadAs<NoteThemeData>;
    case CosmeticKind::TouchEffect: return &CharacterResource::LoadAs<TouchEffect>;
    case CosmeticKind::ComboText: return &CharacterResource::LoadAs<TextScoreBonusEffect>;
    case CosmeticKind::CountDown: return &CharacterResource::LoadAs<IntroData>;
    }
    return CharacterSelect::HowToLoad();
}

std::vector<SelectItem> CosmeticListController::LoadItems() {
    auto collection = SelectedCosmetics::Instance()->GetCollection(kind);
    std::vector<SelectItem> things;
    for (auto& thing : collection->characterResources) {
        // Building the list also saves free cosmetics as unlocked under `selectId`.
        if (thing.isFree) PlayerDataKeys::SetCharacterUnlocked(selectId, thing.id, true);
        // The position counts free cosmetics too. With `coins` at 50, positions 0, 2 and 4 cost 50
        // if they can be unlocked by ads; the others get 0.
        int price = thing.canUnlockByAds && things.size() % 2 == 0 ? coins : 0;
        things.push_back({{collection, &thing}, "", {.coins = price, .canUnlockByAds = thing.canUnlockByAds}, true});
    }
    return things;
}
