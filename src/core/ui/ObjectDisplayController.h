#pragma once
#include "engine/Component.h"

// Shows some things and hides others for as long as it is active itself.
class ObjectDisplayController : public Component {
public:
    std::vector<Ref<SceneObject>> listObjectsEnable, listObjectsDisable;

    void Describe(Fields& fields) override;
    void OnEnabled() override { Switch(true); }
    void OnDisabled() override { Switch(false); }
    void Show() { object->SetActive(true); }
    void Hide() { object->SetActive(false); }

private:
    void Switch(bool isOn);
};
