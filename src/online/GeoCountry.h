#pragma once
#include "engine/Routine.h"
#include <string>

// In which country the player is, by his network address. A public service tells it; whoever runs the game gives its address as
// the secret COUNTRY_URL.
namespace GeoCountry {
RoutineOf<std::string> GetCurrentGeoCountry(); // such as "DE"; empty: nobody knows
}
