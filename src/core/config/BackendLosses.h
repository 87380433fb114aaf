#pragma once

// The setting that counts how often the built-in backend has lost all that it knew. It then gets all that the player has, as a
// new one does.
constexpr char BACKEND_LOSSES[] = "BuiltInBackendLosses";
