#pragma once
#include "bake/Drawing.h"

namespace bake {

// Finds out what of a large picture is empty or even: where no graphics card helps, drawing that takes a tenth of the time.
std::vector<Piece> CutUp(const Picture& picture);

} // namespace bake
