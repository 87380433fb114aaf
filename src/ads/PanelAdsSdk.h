#pragma once
#include "engine/Ref.h"
#include "engine/platform/SimulatedAdsSdk.h"

class SceneObject;

// Shows a plain panel in place of each ad, so that rewards can be earned without an ad network. The banner's button opens no web
// page, but OutsidePanel.
class PanelAdsSdk : public SimulatedAdsSdk {
public:
    void Drop(Kind kind) override;
    void HideBanner(Kind kind) override;

protected:
    void Play(Kind kind) override;

private:
    Ref<SceneObject> banner;
    Kind bannerKind = BANNER;
};
