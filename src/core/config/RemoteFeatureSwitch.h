#pragma once
#include "engine/FieldKinds.h"

enum class RemoteFeatureSwitch : int {
#define SWITCH(name, number, key) name = number,
#include "core/config/RemoteFeatureSwitches.def"
};

const std::string& KeyOf(RemoteFeatureSwitch feature);
bool IsFeatureSwitchKey(const std::string& key);

template <> struct Kind<RemoteFeatureSwitch> { static void Read(RemoteFeatureSwitch&, Value, FieldReader&); };
