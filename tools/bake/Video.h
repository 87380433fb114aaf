#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace bake {

// MakeVideo gives the bytes of a WebM file, and MakeGif those of a GIF. Pixels are as in Picture, row by row; rate: pictures a
// second. picture: gives the pixels for each number below `count`, one after another.
std::string MakeVideo(int count, const std::function<const std::uint32_t*(int)>& picture, int width, int height, int rate);
std::string MakeGif(const std::vector<const std::uint32_t*>& pictures, int width, int height, int rate);

} // namespace bake
