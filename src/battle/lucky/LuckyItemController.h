#pragma once
#include "battle/lucky/LuckyItemInfo.h"

class LuckyItem;

// Makes the lucky items of one kind, and uses them again.
class LuckyItemController : public Component {
public:
    LuckyItemInfo itemInfo;
    std::vector<Ref<LuckyItem>> luckyItems;
    int generatedCount = 0; // items that have appeared in this battle

    void GenerateItem(); // makes an item appear, with the probability of GetActivationProbability
    virtual int GetActivationProbability() const { return itemInfo.probabilityActive; } // percent

    void Describe(Fields& fields) override;

private:
    LuckyItem* FindFreeItem();
};

// A star that appears more often the less health the player has.
class LuckyStarItemController : public LuckyItemController {
public:
    int percentHp1 = 70, percentHp2 = 30; // limits in percent of the full health
    int probability_hp1 = 2;              // percent, while the health is above percentHp1
    int probability_hp2 = 5;              // percent, while the health is between percentHp1 and percentHp2
    int probability_hp3 = 10;             // percent, while the health isn't above percentHp2

    int GetActivationProbability() const override;
    void Describe(Fields& fields) override;
};
