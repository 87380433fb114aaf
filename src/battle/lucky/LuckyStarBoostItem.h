#pragma once
#include "battle/lucky/LuckyItem.h"

// A star that the player has brought along. It waits at the side, above all that a finger plays, until he taps it.
class LuckyStarBoostItem : public LuckyItem {
public:
    Ref<SceneObject> iconOn, iconOff; // it works; it waits, and can be tapped
    Ref<SceneObject> iconHand;        // points at it for a while

    void Init(const LuckyItemInfo& info) override;
    void OnActivate() override;

    void Describe(Fields& fields) override;

private:
    void HideHand() { iconHand->SetActive(false); }
};
