#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace bake {

// A WebM file, and a GIF. The pictures have pixels like those of Picture, row by row; rate: so many a second.
std::string MakeVideo(const std::vector<const std::uint32_t*>& pictures, int width, int height, int rate);
std::string MakeGif(const std::vector<const std::uint32_t*>& pictures, int width, int height, int rate);

} // namespace bake
