#pragma once
#include "core/config/BaseObjectEnableCondition.h"
#include "engine/Component.h"

// Shows objects if certain conditions hold, and hides them otherwise, whenever its own object is activated.
class ObjectEnableManager : public Component {
public:
    std::vector<Ref<BaseObjectEnableCondition>> objectEnables; // conditions that must all hold
    std::vector<Ref<SceneObject>> listObject;                  // objects to show or hide; empty: the component's own object
    float delay = 0;                                           // seconds until the conditions are checked

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void UpdateObjectEnable();

private:
    Routine SwitchLater();
    void Switch();
};
