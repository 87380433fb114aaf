#pragma once
#include "engine/Component.h"
#include "engine/PerRun.h"

// The strip at the bottom of a screen that a banner ad covers. Panels of the screen can stand on it.
class BannerArea : public Component {
public:
    // Of the banner; 0 while there is none. Whoever has the ads sets it.
    inline static float heightDevideWidth = PerRun(heightDevideWidth, 0);
    inline static Ref<BannerArea> ins; // of the present screen

    std::vector<Ref<SceneObject>> listReposition; // those panels
    Event<> onSizeChanged, onShowBanner, onHideBanner;

    static void Lift(SceneObject& panel); // its lower edge lies above the banner then, and its upper edge where it was

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;

private:
    float lastAppliedRatio = -1;
};
