#pragma once
#include "battle/lucky/LuckyItemInfo.h"

class LuckyItem;
class LuckyItemController;

// All lucky items of a battle, and the sum of their effects. Battles without this component have no lucky items.
class LuckyItemManager : public Component {
public:
    inline static Ref<LuckyItemManager> ins;

    std::vector<Ref<LuckyItemController>> luckyItemsController; // by kind of item

    virtual void GenerateLuckyItem(LuckyItemType type); // makes an item appear, with a certain probability
    virtual bool HandleTouch(Vec at, bool isUp);        // true: an item was caught there; isUp: notes rise
    virtual float GetScoreBoost() const;                // factor on all points
    virtual bool IsNotLoseHpWhenMissNote() const;
    virtual bool IsNotLoseHpWhenTouchWrong() const;

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }

private:
    std::vector<LuckyItem*> Items(bool (*isMeant)(const LuckyItem&)) const;
};
