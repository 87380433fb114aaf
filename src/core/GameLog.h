#pragma once
#include "engine/Log.h"
namespace GameLog {
inline bool IsOn() { return true; }
template <class... Parts> void Log(const Parts&... parts) {
    if (IsOn()) LogInfo("[DEBUG] ", parts...);
}
template <class... Parts> void LogWarning(const Parts&... parts) {
    if (IsOn()) ::LogWarning("[DEBUG] ", parts...);
}
} // namespace GameLog
