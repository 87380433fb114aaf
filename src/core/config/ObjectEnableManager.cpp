/*
 * Checks the conditions on activation, at once or after a delay, and shows or hides the listed
 * objects accordingly.
 */
#include "core/config/ObjectEnableManager.h"

COMPONENT(ObjectEnableManager, Component);

void ObjectEnableManager::Describe(Fields& fields) { fields(FIELD(objectEnables))(FIELD(listObject))(FIELD(delay)); }

void ObjectEnableManager::OnEnabled() {
    // The list keeps this entry, so later activations find it filled and don't add the object
    // again.
    if (listObject.empty()) listObject.push_back(object);
    UpdateObjectEnable();
}

void ObjectEnableManager::UpdateObjectEnable() {
    if (delay > 0)
        StartRoutine(SwitchLater());
    else
        Switch();
}

Routine ObjectEnableManager::SwitchLater() {
    co_yield Seconds(delay);
    Switch();
}

void ObjectEnableManager::Switch() {
    for (std::size_t i = 0; i < listObject.size(); i++) SetShown(listObject[i], AreAllEnabled(objectEnables));
}
