#pragma once
#include "engine/Component.h"

enum class LuckyItemType : int { LuckyStar, LuckyStarItemBoost };

// One kind of lucky item: how often it appears, and what it does for the player.
struct LuckyItemInfo {
    LuckyItemType type = LuckyItemType::LuckyStar;
    int numberItemMax = -1;      // items that may appear in one battle; -1: any number
    int probabilityActive = 100; // percent, each time that an item may appear
    float timeActivating = 0;    // real seconds for which the item works
    Ref<SceneObject> itemPrefab; // a template with a LuckyItem
    float scoreBoostRate = 0;    // added to the factor on all points; 0.5: half as many more
    bool isNotLoseHpWhenTouchWrong = false, isNotLoseHPWhenMissNote = false;

    void Describe(Fields& fields) {
        fields(FIELD(type))(FIELD(numberItemMax))(FIELD(probabilityActive))(FIELD(timeActivating))(FIELD(itemPrefab));
        fields(FIELD(scoreBoostRate))(FIELD(isNotLoseHpWhenTouchWrong))(FIELD(isNotLoseHPWhenMissNote));
    }
};
