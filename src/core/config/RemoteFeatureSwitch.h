#pragma once
#include "engine/FieldKinds.h"

// A part of the game that the remote configuration can switch off. RemoteFeatureSwitches.def lists them.
enum class RemoteFeatureSwitch : int {
#define SWITCH(name, number, key) name = number,
#include "core/config/RemoteFeatureSwitches.def"
};

const std::string& KeyOf(RemoteFeatureSwitch feature); // the remote configuration's key for this feature
bool IsFeatureSwitchKey(const std::string& key);

template <> struct FieldKind<RemoteFeatureSwitch> { static void Read(RemoteFeatureSwitch&, Value, FieldReader&); };
