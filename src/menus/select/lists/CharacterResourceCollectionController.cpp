/*
 * Fills the shared selection screen with the singers for one place on the stage. LoadItems turns
 * the collection of `role` into entries and asks PriceAt for their prices, which depend on the
 * position in the finished list. `role` also decides which reward is celebrated after a purchase,
 * and choosing or previewing a singer adds steps to those of CharacterSelect.
 */
#include "menus/select/lists/CharacterResourceCollectionController.h"
#include "battle/skills/SkillContainerController.h"
#include "core/config/GameConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "menus/testers/DataUnitTests.h"
#include "progression/rewards/RewardSystem.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/skills/BaseSkill.h"
#include <algorithm>
#include <limits>

COMPONENT(CharacterResourceCollectionController, CharacterSelect);

void CharacterResourceCollectionController::Describe(Fields& fields) {
    CharacterSelect::Describe(fields);
    fields(FIELD(role));
}

// Each index that is a multiple of `step` costs coins, and the price rises by a fixed amount from
// one to the next. With a step of 3, a first price of 100 and a rise of 50, index 3 costs 100,
// index 6 costs 150 and index 7 gives 0.
int CharacterResourceCollectionController::PriceAt(int index) {
    const int step = GameConfig::NUM_CHARACTER_BEFORE_CHARACTER_MUST_UNLOCK_BY_COIN;
    if (GameConfig::IS_COIN_SYSTEM_ENABLED < 1 || step < 1 || index < 1 || index % step != 0) return 0;
    // The sum is made in 64 bits, so it can't overflow before it is cut to the maximum. A maximum
    // below 1 leaves only the limit of int.
    std::int64_t price = GameConfig::NUM_COIN_UNLOCK_CHARACTER_DEFAULT +
                         std::int64_t(GameConfig::NUM_COIN_INCREASE_FOR_EACH_CHARACTER_NEED_UNLOCK) * (index - step) / step;
    int most = GameConfig::MAX_COIN_NEED_TO_UNLOCK_CHARACTER;
    return int(std::min<std::int64_t>(price, most < 1 ? std::numeric_limits<int>::max() : most));
}

std::vector<SelectItem> CharacterResourceCollectionController::LoadItems() {
    auto collection = SelectedCharacterResource::Instance()->GetCollection(role);
    std::vector<SelectItem> singers;
    for (auto& singer : collection->characterResources) {
        if (!singer.canUnlockByAds && !singer.IsAvaiable() && !IsItemUnlocked(singer.id)) continue; // the singer's event is over
        // The size before the insertion is this singer's index, so a singer skipped above takes no
        // place in the row of prices.
        int price = singer.canUnlockByAds ? PriceAt(int(singers.size())) : 0;
        bool isLeftToStage = singer.id == SelectedCharacterResource::SlotOf(role).defaultId;
        singers.push_back({{collection, &singer},
                           isLeftToStage ? Translated("Whoever the stage brings") : TranslatedIfKnown(singer.line),
                           {.coins = price, .canUnlockByAds = singer.canUnlockByAds},
                           !singer.IsGifCharacter()});
    }
    return singers;
}

static RewardType RewardFor(CharacterRole role) {
    switch (role) {
    case CharacterRole::Boyfriend: return RewardType::UNLOCK_CHARACTER_BF;
    case CharacterRole::Girlfriend: return RewardType::UNLOCK_CHARACTER_GF;
    default: return RewardType::UNLOCK_CHARACTER_OP;
    }
}

// `singer` is given nothing but the reward type, so its Icon and Description can only be those of
// the type. That icon is used if the singer has none.
void CharacterResourceCollectionController::OnBought(const SelectItem& item) {
    RewardData singer;
    singer.rewardType = RewardFor(role);
    RewardSystem::Instance()->Celebrate({singer.rewardType, item.Id(), 0,
                                         item.resource->Icon ? item.resource->Icon : singer.Icon(), item.Name(),
                                         singer.Description()});
}

static void ShowSkillInfo(const BaseSkill& skill) {
    CommonPopup::ins()->ShowWithIcon(skill.Name(), skill.Information(), skill.icon,
                                     {{Translated("OK"), [] { CommonPopup::ins()->Hide(); }}}, true);
}

void CharacterResourceCollectionController::OnChosen(const SelectItem& item) {
    CharacterSelect::OnChosen(item);
    if (auto* skills = object->GetBelow<SkillContainerController>()) skills->Show(item.resource->Skills(), false, ShowSkillInfo);
}

bool CharacterResourceCollectionController::IsPreviewed(const SelectItem& item) const {
    return IsItemUnlocked(item.Id()) ||
           (GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON >= 1 && item.resource->IsResourceAvailable());
}

// Relies on HowToLoad, which asks for a Character. The debug check comes last, when resource and
// position are set.
void CharacterResourceCollectionController::OnPreviewObjectCreated(SceneObject& made, const SelectItem& item) {
    made.Get<Character>()->characterResource = item.resource;
    made.Get<Character>()->SetPosition(tCharacterShow->WorldAt());
    if (PlayerDataKeys::isDebugMode) CharacterDataUnitTest::CheckCharacter(made);
}
