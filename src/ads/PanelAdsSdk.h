#pragma once
#include "engine/Ref.h"
#include "engine/platform/SimulatedAdsSdk.h"

class SceneObject;

// Shows a plain panel in place of each ad, so that rewards can be earned without an ad network.
class PanelAdsSdk : public SimulatedAdsSdk {
public:
    void HideBanner(Kind kind) override;

protected:
    void Play(Kind kind) override;

private:
    Ref<SceneObject> banner;
};
