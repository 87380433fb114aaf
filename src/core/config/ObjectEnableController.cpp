/*
 * Turns a feature's remote value and further conditions into the active state of an object. Start
 * applies them once and subscribes to RemoteConfig, whose later loads call ApplyEnable again;
 * without a RemoteConfig the first result stays.
 */
#include "core/config/ObjectEnableController.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteConfig.h"
#include <algorithm>

COMPONENT(ObjectEnableController, Component);
COMPONENT(GroupObjectEnableController, ObjectEnableController);

void ObjectEnableController::Describe(Fields& fields) {
    fields(FIELD(name))(FIELD(DEFAULT))(FIELD(defaultVariableName))(FIELD(othersObjectEnableCondition));
}

void GroupObjectEnableController::Describe(Fields& fields) { fields(FIELD(objectEnableConfigValues))(FIELD(note)); }

void ObjectEnableController::Start() {
    ApplyEnable();
    if (RemoteConfig::ins) RemoteConfig::ins->onRemoteConfigLoad.Add(this, &ObjectEnableController::ApplyEnable);
}

void ObjectEnableController::ApplyEnable() {
    // This must come first, since EvaluateEnabled uses DEFAULT as its fallback. An unknown or
    // empty name keeps the old number.
    DEFAULT = GameConfig::FindNumber(defaultVariableName).value_or(DEFAULT);
    object->SetActive(EvaluateEnabled());
}

bool ObjectEnableController::EvaluateEnabled() const {
    return IsOn(RemoteConfig::GetRemoteInt(KeyOf(name), DEFAULT)) && AreAllEnabled(othersObjectEnableCondition);
}

bool GroupObjectEnableController::IsOn(int value) const {
    // Here 0 can show the object too: with the values 0 and 2, a 1 hides it. An empty list always
    // hides it.
    return std::ranges::find(objectEnableConfigValues, value) != objectEnableConfigValues.end();
}
