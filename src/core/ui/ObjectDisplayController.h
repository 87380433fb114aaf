#pragma once
#include "engine/Component.h"

// While its own object is active, shows the objects of listObjectsEnable and hides those of listObjectsDisable.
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
