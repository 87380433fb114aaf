/*
 * Switches two lists of objects in opposite directions; Show and Hide only activate or deactivate
 * its own object, and OnEnabled and OnDisabled do the rest.
 */
#include "core/ui/ObjectDisplayController.h"

COMPONENT(ObjectDisplayController, Component);

void ObjectDisplayController::Describe(Fields& fields) {
    fields(FIELD(listObjectsEnable))(FIELD(listObjectsDisable));
    fields.Command("Show", &ObjectDisplayController::Show).Command("Hide", &ObjectDisplayController::Hide);
}

void ObjectDisplayController::Switch(bool isOn) {
    for (auto& object : listObjectsEnable) SetShown(object, isOn);
    for (auto& object : listObjectsDisable) SetShown(object, !isOn);
}
