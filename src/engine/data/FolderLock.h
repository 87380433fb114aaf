#pragma once
#include "engine/data/Result.h"

// Reserves a data folder until the process ends in whatever way: two games would overwrite each other's progress. Waits for
// another game that may just be ending.
Result LockFolder(const std::string& folder, double patience = 10); // patience: seconds
