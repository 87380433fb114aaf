#pragma once
#include "core/config/BaseObjectEnableCondition.h"
#include "engine/Component.h"

// Shows or hides objects by conditions alone, whenever its own object is activated.
class ObjectEnableManager : public Component {
public:
    std::vector<Ref<BaseObjectEnableCondition>> objectEnables; // all must hold
    std::vector<Ref<SceneObject>> listObject;                  // shown or hidden; empty: the component's own object
    float delay = 0;                                           // seconds until the conditions are checked

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void UpdateObjectEnable();

private:
    Routine SwitchLater();
    void Switch();
};
