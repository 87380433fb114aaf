#pragma once
#include "core/ui/BackKey.h"

class SettingScreen;

// Lets players drag the arrows to where their thumbs rest. The height is saved, however the screen is left.
class AdjustTapAreaPositionController : public BackKey {
public:
    Ref<SettingScreen> settingController;
    Ref<SceneObject> tapArea;

    void OnClickApply();
    void GoBack() override { OnClickApply(); }

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Update() override;

private:
    float height = 0;      // of the arrows, 0 to 1 of the screen from below
    bool isPlaced = false; // the player has chosen a height, now or earlier
};
