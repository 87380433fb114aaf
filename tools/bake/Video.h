#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace bake {

// Make a WebM file and a GIF, with pixels as in Picture, row by row, and `rate` pictures a second. Those of a video are asked for
// one after another.
std::string MakeVideo(int count, const std::function<const std::uint32_t*(int)>& picture, int width, int height, int rate);
std::string MakeGif(const std::vector<const std::uint32_t*>& pictures, int width, int height, int rate);

} // namespace bake
