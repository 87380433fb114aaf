#pragma once
#include "battle/lucky/LuckyItemInfo.h"

class AudioClip;

// Something that helps the player who catches it for a while. It waits to be caught, works for some seconds, and can then appear
// again.
class LuckyItem : public Component {
public:
    float offsetTouchX = 2, offsetTouchY = 2; // a press on the line catches the item within so many units
    Vec besideHealthBar{0.5f, 0}; // place of a working item: units from the right end of the health bar, on a screen of 9:16
    Asset<AudioClip> activateSoundEff;

    LuckyItemInfo luckyItemInfo;
    bool isStarted = false;   // the item can be caught
    bool isActivated = false; // the item was caught, and hasn't disappeared yet
    double activatedTime = 0; // real time at which the item was caught

    bool IsActivating() const;    // the item was caught and works
    bool IsTouched(Vec at) const; // a press there catches the item

    virtual void Init(const LuckyItemInfo& info); // makes the item appear
    virtual void OnActivate();                    // catches the item; does nothing if it can't be caught
    virtual void End();                           // makes the item disappear

    void Describe(Fields& fields) override;
    void Update() override;

protected:
    Vec PlaceAtHealthBar() const;
    void PulseAtHealthBar();
};
