/*
 * Passes requests for items to the controller of their type, and sums up what the items of all
 * controllers do. Presses look at items that wait, effects at items that work; Items gathers
 * either group anew on each call, so nothing has to be updated when an item starts or ends.
 */
#include "battle/lucky/LuckyItemManager.h"
#include "battle/lucky/LuckyItem.h"
#include "battle/lucky/LuckyItemController.h"
#include <algorithm>

COMPONENT(LuckyItemManager, Component);

void LuckyItemManager::Describe(Fields& fields) { fields(FIELD(luckyItemsController)); }

void LuckyItemManager::GenerateLuckyItem(LuckyItemType type) {
    for (auto& controller : luckyItemsController)
        if (controller->itemInfo.type == type) return controller->GenerateItem();
}

std::vector<LuckyItem*> LuckyItemManager::Items(bool (*isMeant)(const LuckyItem&)) const {
    std::vector<LuckyItem*> meant;
    for (auto& controller : luckyItemsController)
        for (auto& item : controller->luckyItems)
            if (isMeant(*item)) meant.push_back(item.Get());
    return meant;
}

bool LuckyItemManager::HandleTouch(Vec at, bool isUp) {
    auto items = Items([](const LuckyItem& item) { return item.isStarted; });
    std::erase_if(items, [&](LuckyItem* item) { return !item->IsTouched(at); });
    if (items.empty()) return false;
    // One press catches one item, the one furthest along its way. Of items at heights 1 and 3,
    // falling ones give the one at 1; rising ones compare -1 with -3 and give the one at 3.
    auto wayLeft = [&](LuckyItem* item) { return item->object->WorldAt().y * (isUp ? -1.f : 1.f); };
    (*std::ranges::min_element(items, {}, wayLeft))->OnActivate();
    return true;
}

// ---- effects
static bool Works(const LuckyItem& item) { return item.IsActivating(); }

float LuckyItemManager::GetScoreBoost() const {
    // Rates add up and don't multiply: two working items with 0.5 each give 1 + 0.5 + 0.5 = 2.
    float boost = 1;
    for (LuckyItem* item : Items(Works)) boost += item->luckyItemInfo.scoreBoostRate;
    return boost;
}

bool LuckyItemManager::IsNotLoseHpWhenMissNote() const {
    return std::ranges::any_of(Items(Works), [](auto* item) { return item->luckyItemInfo.isNotLoseHPWhenMissNote; });
}

bool LuckyItemManager::IsNotLoseHpWhenTouchWrong() const {
    return std::ranges::any_of(Items(Works), [](auto* item) { return item->luckyItemInfo.isNotLoseHpWhenTouchWrong; });
}
