#pragma once
#include "engine/Ref.h"
#include "engine/Vec.h"

enum class LuckyItemType : int { LuckyStar, LuckyStarItemBoost };

// Things that drift over the lanes beside the notes, and help whoever catches them for a while. A battle without them has none.
class LuckyItemManager {
public:
    inline static Ref<LuckyItemManager> ins;

    virtual ~LuckyItemManager() = default;
    virtual void GenerateLuckyItem(LuckyItemType type) = 0; // by chance
    virtual bool HandleTouch(Vec at, bool isUp) = 0;        // true: one is caught there; isUp: where notes rise
    virtual float GetScoreBoost() const = 0;                // factor of all points
    virtual bool IsNotLoseHpWhenMissNote() const = 0;
    virtual bool IsNotLoseHpWhenTouchWrong() const = 0;
};
