#pragma once

// The setting that counts how often the built-in backend has lost its data. After a loss it gets everything from the game again.
constexpr char BACKEND_LOSSES[] = "BuiltInBackendLosses";
