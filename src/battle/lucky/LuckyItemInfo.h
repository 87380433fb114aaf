#pragma once
#include "engine/Component.h"

enum class LuckyItemType : int { LuckyStar, LuckyStarItemBoost };

// One kind of lucky item: how often it comes, and what it does for whoever has it.
struct LuckyItemInfo {
    LuckyItemType type = LuckyItemType::LuckyStar;
    int numberItemMax = -1;      // in one battle; -1: any number
    int probabilityActive = 100; // percent, each time that there could be one
    float timeActivating = 0;    // real seconds that it works
    Ref<SceneObject> itemPrefab; // with a LuckyItem
    float scoreBoostRate = 0;    // added to the factor of all points
    bool isNotLoseHpWhenTouchWrong = false, isNotLoseHPWhenMissNote = false;

    void Describe(Fields& fields) {
        fields(FIELD(type))(FIELD(numberItemMax))(FIELD(probabilityActive))(FIELD(timeActivating))(FIELD(itemPrefab));
        fields(FIELD(scoreBoostRate))(FIELD(isNotLoseHpWhenTouchWrong))(FIELD(isNotLoseHPWhenMissNote));
    }
};
