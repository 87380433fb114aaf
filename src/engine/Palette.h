#pragma once
#include "engine/Colour.h"
#include <string_view>

// The game's few colours by name, from "palette.json". An entry called "#00FF00" replaces exactly this colour everywhere.
namespace Palette {
void Read();                                      // from the content folder
bool Find(std::string_view name, Colour& colour); // name: of the palette, "#ff6f61" or "#ff6f6180"
Colour Get(std::string_view name);                // white if there is none, which is logged
} // namespace Palette
