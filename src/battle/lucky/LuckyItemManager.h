#pragma once
#include "battle/lucky/LuckyItemInfo.h"

class LuckyItem;
class LuckyItemController;

// All lucky items of a battle, and what those that work do for the player together. A battle without it has none.
class LuckyItemManager : public Component {
public:
    inline static Ref<LuckyItemManager> ins;

    std::vector<Ref<LuckyItemController>> luckyItemsController; // one for each kind

    virtual void GenerateLuckyItem(LuckyItemType type); // by chance
    virtual bool HandleTouch(Vec at, bool isUp);        // true: one is caught there; isUp: where notes rise
    virtual float GetScoreBoost() const;                // factor of all points
    virtual bool IsNotLoseHpWhenMissNote() const;
    virtual bool IsNotLoseHpWhenTouchWrong() const;

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }

private:
    std::vector<LuckyItem*> Items(bool (*isMeant)(const LuckyItem&)) const;
};
