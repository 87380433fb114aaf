#pragma once
#include "engine/Routine.h"
#include <functional>

// The ad that can fill the screen when the game has been started. Whoever has the ads puts these in place.
namespace AppOpenAds {
inline std::function<RoutineOf<bool>()> Load = []() -> RoutineOf<bool> { co_return false; }; // false: there is none
inline std::function<void()> ShowIfAvailable = [] {};
} // namespace AppOpenAds
