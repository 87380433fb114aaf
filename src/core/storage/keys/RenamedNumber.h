#pragma once
#include "core/storage/StoredValue.h"
#include <algorithm>

// A stored number whose key has changed since older versions of the game. The higher number of both keys counts, and only the
// present key is written.
struct RenamedNumber {
    StoredValue<int> present, legacy;

    int operator()() const { return std::max(present(), legacy()); }
    void Set(int number) const { present.Set(number); }
};
