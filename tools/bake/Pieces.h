#pragma once
#include "bake/Drawing.h"

namespace bake {

// Finds the empty and even areas of a large picture. Without a graphics card, it is drawn ten times faster that way.
std::vector<Piece> CutUp(const Picture& picture);

} // namespace bake
