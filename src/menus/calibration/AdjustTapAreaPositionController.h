#pragma once
#include "core/ui/BackKey.h"

class SettingScreen;

// The player drags the arrows to where his thumbs rest. However he leaves, there they stay.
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
    float height = 0;      // the part of the screen's height that lies below the arrows
    bool isPlaced = false; // by the player, now or before
};
