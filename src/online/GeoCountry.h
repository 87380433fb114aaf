#pragma once
#include "engine/Routine.h"
#include <functional>
#include <string>

// In which country the player is, by his network address. Whoever can ask for it puts this in place.
namespace GeoCountry {
inline std::function<RoutineOf<std::string>()> Find = []() -> RoutineOf<std::string> { co_return ""; }; // empty: nobody knows
}
