#pragma once
#include "core/ui/BackKey.h"

class SettingScreen;

// Lets players drag the arrows to where their thumbs rest. The height is saved, however the screen is left.
class AdjustTapAreaPositionController : public BackKey {
public:
    Ref<SettingScreen> settingController; // stores the new height when this screen closes
    Ref<SceneObject> tapArea;             // the arrows

    void OnClickApply();
    void GoBack() override { OnClickApply(); }

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Update() override;

private:
    float height = 0;      // height of the arrows: 0 at the lower edge of the screen, 1 at the upper one
    bool isPlaced = false; // the player has chosen a height, now or earlier
};
