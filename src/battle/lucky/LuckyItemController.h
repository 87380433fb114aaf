#pragma once
#include "battle/lucky/LuckyItemInfo.h"

class LuckyItem;

// Creates the lucky items of one kind, and uses them again.
class LuckyItemController : public Component {
public:
    LuckyItemInfo itemInfo;
    std::vector<Ref<LuckyItem>> luckyItems;
    int generatedCount = 0; // in this battle

    void GenerateItem();                                                                // only with a certain probability
    virtual int GetActivationProbability() const { return itemInfo.probabilityActive; } // percent

    void Describe(Fields& fields) override;

private:
    LuckyItem* FindFreeItem();
};

// A star that appears more often the less health the player has.
class LuckyStarItemController : public LuckyItemController {
public:
    int percentHp1 = 70, percentHp2 = 30; // limits in percent of the full health
    // Probability in percent: with health above both limits, between them, and below them.
    int probability_hp1 = 2, probability_hp2 = 5, probability_hp3 = 10;

    int GetActivationProbability() const override;
    void Describe(Fields& fields) override;
};
