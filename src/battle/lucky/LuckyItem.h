#pragma once
#include "battle/lucky/LuckyItemInfo.h"

class AudioClip;

// Something that helps whoever catches it for a while. It waits to be caught, works, and can then come again.
class LuckyItem : public Component {
public:
    float offsetTouchX = 2, offsetTouchY = 2; // units around it in which a press on the line catches it
    Vec besideHealthBar{0.5f, 0}; // where it shines while it works: units from the right end of the health bar, at 9:16
    Asset<AudioClip> activateSoundEff;

    LuckyItemInfo luckyItemInfo;
    bool isStarted = false; // can be caught
    bool isActivated = false;
    double activatedTime = 0; // in real time

    bool IsActivating() const;
    bool IsTouched(Vec at) const;

    virtual void Init(const LuckyItemInfo& info); // it comes
    virtual void OnActivate();                    // it is caught. Once is enough
    virtual void End();                           // it goes

    void Describe(Fields& fields) override;
    void Update() override;

protected:
    Vec PlaceAtHealthBar() const;
    void PulseAtHealthBar();
};
