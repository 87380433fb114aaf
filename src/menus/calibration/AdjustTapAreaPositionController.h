#pragma once
#include "core/ui/BackKey.h"

class SettingScreen;

// The player puts the arrows where his thumbs rest. However he leaves, there they stay.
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
    float height = 0; // pixels from the lower edge
};
