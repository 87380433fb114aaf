#pragma once
#include "engine/Routine.h"
#include <string>

// Asks a public service for the player's country, by their network address. The secret COUNTRY_URL is the service's address.
namespace GeoCountry {
RoutineOf<std::string> GetCurrentGeoCountry(); // such as "DE"; empty: unknown
}
