#pragma once
#include "battle/lucky/LuckyItemInfo.h"

class AudioClip;

// Something that helps the player who catches it for a while. It waits to be caught, works for some seconds, and can then appear
// again.
class LuckyItem : public Component {
public:
    float offsetTouchX = 2, offsetTouchY = 2; // a press on the line catches the item within so many units
    Vec besideHealthBar{0.5f, 0}; // where the item glows while it works: units from the right end of the health bar, at 9:16
    Asset<AudioClip> activateSoundEff;

    LuckyItemInfo luckyItemInfo;
    bool isStarted = false; // the item can be caught
    bool isActivated = false;
    double activatedTime = 0; // in real time

    bool IsActivating() const;
    bool IsTouched(Vec at) const;

    virtual void Init(const LuckyItemInfo& info); // the item appears
    virtual void OnActivate();                    // the item is caught; further calls do nothing
    virtual void End();                           // the item disappears

    void Describe(Fields& fields) override;
    void Update() override;

protected:
    Vec PlaceAtHealthBar() const;
    void PulseAtHealthBar();
};
