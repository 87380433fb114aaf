#pragma once
#include "engine/Routine.h"
#include <string>

// Finds the player's country by their network address. A public service tells it, whose address is the secret COUNTRY_URL.
namespace GeoCountry {
RoutineOf<std::string> GetCurrentGeoCountry(); // such as "DE"; empty: unknown
}
