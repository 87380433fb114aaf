#pragma once
#include "core/storage/StoredValue.h"

// How often the built-in backend has lost its data. After a loss, the game sends everything again.
inline const StoredValue<int> BACKEND_LOSSES{"BuiltInBackendLosses", 0};
