#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"

// The strip at the bottom of a screen that a banner ad covers. It lifts the screen's panels above the banner.
class BannerArea : public Component {
public:
    // The banner's height divided by the screen's width; 0: no banner is shown. AdsManager sets this.
    inline static float heightDevideWidth = PerRun(heightDevideWidth, 0);
    inline static Ref<BannerArea> ins; // the area of the present screen

    std::vector<Ref<SceneObject>> listReposition; // panels that stand on the banner
    Event<> onSizeChanged, onShowBanner, onHideBanner;

    static void Lift(SceneObject& panel); // moves the panel's lower edge above the banner; the upper edge stays

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;

private:
    float lastAppliedRatio = -1; // heightDevideWidth at the last change of the panels
};
