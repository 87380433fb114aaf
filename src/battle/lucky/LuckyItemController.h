#pragma once
#include "battle/lucky/LuckyItemInfo.h"

class LuckyItem;

// Makes the lucky items of one kind, and uses them again.
class LuckyItemController : public Component {
public:
    LuckyItemInfo itemInfo;
    std::vector<Ref<LuckyItem>> luckyItems;
    int generatedCount = 0; // in this battle

    void GenerateItem();                                                                // by chance
    virtual int GetActivationProbability() const { return itemInfo.probabilityActive; } // percent

    void Describe(Fields& fields) override;

private:
    LuckyItem* FindFreeItem();
};

// Comes rather to those who need it.
class LuckyStarItemController : public LuckyItemController {
public:
    int percentHp1 = 70, percentHp2 = 30;                               // of the health
    int probability_hp1 = 2, probability_hp2 = 5, probability_hp3 = 10; // above the first, above the second, below

    int GetActivationProbability() const override;
    void Describe(Fields& fields) override;
};
