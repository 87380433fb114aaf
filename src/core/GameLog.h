#pragma once
#include "engine/Log.h"

// Log lines that are written only in debug mode, for testers who follow what the game does on a device.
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
