#pragma once
#include "engine/data/Result.h"

// Keeps a data folder for this run until the process ends, however that comes about: two games on one folder would overwrite what
// is earned in the other. One that is just ending is waited for.
Result LockFolder(const std::string& folder, double patience = 10); // seconds
