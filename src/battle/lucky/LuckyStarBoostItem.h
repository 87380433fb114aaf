#pragma once
#include "battle/lucky/LuckyItem.h"

// A star that the player has brought along. It waits at the side until the player taps it.
class LuckyStarBoostItem : public LuckyItem {
public:
    Ref<SceneObject> iconOn;   // shown while the star works
    Ref<SceneObject> iconOff;  // shown while the star waits for a tap
    Ref<SceneObject> iconHand; // points at the waiting star for a while

    void Init(const LuckyItemInfo& info) override;
    void OnActivate() override;

    void Describe(Fields& fields) override;

private:
    void HideHand() { iconHand->SetActive(false); }
};
