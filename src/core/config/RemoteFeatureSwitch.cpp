/*
 * Translates feature switches to and from their names and keys. The three arrays come from the
 * same .def file, so one index means the same switch in all of them.
 */
#include "core/config/RemoteFeatureSwitch.h"
#include <algorithm>

static constexpr RemoteFeatureSwitch SWITCHES[] = {
#define SWITCH(name, number, key) RemoteFeatureSwitch::name,
#include "core/config/RemoteFeatureSwitches.def"
};
static constexpr std::string_view NAMES[] = {
#define SWITCH(name, number, key) #name,
#include "core/config/RemoteFeatureSwitches.def"
};
static const std::string KEYS[] = {
#define SWITCH(name, number, key) key,
#include "core/config/RemoteFeatureSwitches.def"
};

// The position is searched because a switch's number needn't be its index. The feature must be one
// of those listed.
const std::string& KeyOf(RemoteFeatureSwitch feature) { return KEYS[std::ranges::find(SWITCHES, feature) - SWITCHES]; }
bool IsFeatureSwitchKey(const std::string& key) { return std::ranges::find(KEYS, key) != std::end(KEYS); }

void FieldKind<RemoteFeatureSwitch>::Read(RemoteFeatureSwitch& field, Value value, FieldReader& reader) {
    int i = ReadMember(value, NAMES, int(std::size(NAMES)), reader);
    // A negative index means no match, and the field keeps its value.
    if (i >= 0) field = SWITCHES[i];
}
