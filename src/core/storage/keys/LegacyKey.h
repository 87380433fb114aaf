#pragma once
#include "engine/data/Settings.h"
#include <algorithm>

// Where a value lies, and where older versions of the game have put it. Only the first is written.
struct LegacyKey {
    std::string current, legacy;
    int Value() const { return std::max(Settings::GetInt(current), Settings::GetInt(legacy)); }
};
