#pragma once
#include "engine/data/Settings.h"
#include <algorithm>

// A value whose key has changed: its key now, and the one in older versions of the game. Both are read, but only `current` is
// written.
struct LegacyKey {
    std::string current, legacy;
    int Value() const { return std::max(Settings::GetInt(current), Settings::GetInt(legacy)); }
};
