/*
 * Lets items appear by chance and reuses those that have finished. GenerateItem checks the limit,
 * then draws against GetActivationProbability, which the star's controller bases on health, and
 * gets an object from FindFreeItem.
 */
#include "battle/lucky/LuckyItemController.h"
#include "battle/Battle.h"
#include "battle/lucky/LuckyItem.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include <algorithm>

COMPONENT(LuckyItemController, Component);
COMPONENT(LuckyStarItemController, LuckyItemController);

void LuckyItemController::Describe(Fields& fields) { fields(FIELD(itemInfo)); }

void LuckyItemController::GenerateItem() {
    if (itemInfo.numberItemMax != -1 && generatedCount >= itemInfo.numberItemMax) return;
    if (Random::Below(100) >= GetActivationProbability()) return;
    LuckyItem* item = FindFreeItem();
    if (!item) return LogError(object->Path(), ", itemPrefab: expected the template of a lucky item");
    // Counted only once an item is found, so a missing template uses up none of numberItemMax.
    generatedCount++;
    item->Init(itemInfo);
}

LuckyItem* LuckyItemController::FindFreeItem() {
    // A working item has isStarted false, so the second test keeps it from being started anew
    // under the player.
    auto free = std::ranges::find_if(luckyItems, [](auto& item) { return !item->isStarted && !item->IsActivating(); });
    if (free != luckyItems.end()) return free->Get();
    if (!itemInfo.itemPrefab || !itemInfo.itemPrefab->Get<LuckyItem>()) return nullptr;
    luckyItems.emplace_back(itemInfo.itemPrefab->Clone(object)->Get<LuckyItem>());
    return luckyItems.back().Get();
}

void LuckyStarItemController::Describe(Fields& fields) {
    LuckyItemController::Describe(fields);
    fields(FIELD(percentHp1))(FIELD(percentHp2))(FIELD(probability_hp1))(FIELD(probability_hp2))(FIELD(probability_hp3));
}

int LuckyStarItemController::GetActivationProbability() const {
    float percent = Battle::THIS->health.Fraction() * 100;
    // Both limits are exclusive: with 70 and 30, a health of exactly 70 gives probability_hp2, and
    // exactly 30 gives probability_hp3.
    return percent > float(percentHp1) ? probability_hp1 : percent > float(percentHp2) ? probability_hp2 : probability_hp3;
}
