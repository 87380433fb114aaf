#pragma once
#include "core/storage/StoredValue.h"
#include <algorithm>

// A number whose key has changed since older versions of the game. Both keys are read, but only `current` is written.
struct LegacyKey {
    StoredValue<int> current, legacy;
    int Value() const { return std::max(current(), legacy()); }
};
