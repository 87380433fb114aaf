#pragma once
#include "bake/Drawing.h"

namespace bake {

// Cuts a large picture into pieces by its empty and even areas. Without a graphics card, pieces are drawn ten times faster.
std::vector<Piece> CutUp(const Picture& picture);

} // namespace bake
