#pragma once
#include "engine/Colour.h"
#include <string_view>

// The game's few colours by name, from "palette.json". An entry called "#00FF00" replaces exactly this colour everywhere.
namespace Palette {
void Read();                                      // reads the palette anew from the content folder
bool Find(std::string_view name, Colour& colour); // name: a colour of the palette, "#ff6f61" or "#ff6f6180"; false: neither
Colour Get(std::string_view name);                // takes the same names as Find; an unknown one gives white, and is logged
} // namespace Palette
