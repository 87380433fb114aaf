#pragma once
#include "engine/Log.h"

// Lines for whoever follows what the game does on a device. They are put together and written only in debug mode.
namespace GameLog {
bool IsOn();
template <class... Parts> void Log(const Parts&... parts) {
    if (IsOn()) LogInfo("[DEBUG] ", parts...);
}
template <class... Parts> void LogWarning(const Parts&... parts) {
    if (IsOn()) ::LogWarning("[DEBUG] ", parts...);
}
template <class... Parts> void LogError(const Parts&... parts) {
    if (IsOn()) ::LogError("[DEBUG] ", parts...);
}
} // namespace GameLog
