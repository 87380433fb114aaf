#pragma once
#include "engine/Colour.h"
#include <string_view>

// The few colours of the game, by name. Content lists them in "palette.json". One that is called "#00FF00" there is shown
// wherever a text asks for that very colour.
namespace Palette {
void Read();                                      // from the content folder
bool Find(std::string_view name, Colour& colour); // also "#ff6f61" and "#ff6f6180"
Colour Get(std::string_view name);                // white where there's no such
} // namespace Palette
