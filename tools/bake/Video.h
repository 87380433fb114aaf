#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace bake {

// A WebM file, and a GIF. The pictures have pixels like those of Picture, row by row; rate: so many a second. Those of a video
// are asked for one after another.
std::string MakeVideo(int count, const std::function<const std::uint32_t*(int)>& picture, int width, int height, int rate);
std::string MakeGif(const std::vector<const std::uint32_t*>& pictures, int width, int height, int rate);

} // namespace bake
