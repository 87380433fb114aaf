#pragma once
#include <string_view>

// Reads what a picture's file says about itself, without decoding it.
namespace PictureFile {
struct Size {
    unsigned width = 0, height = 0; // in pixels
};
unsigned NumberAt(std::string_view file, std::size_t at, std::size_t bytes); // most significant byte first; 0 past the end
Size SizeOfJpeg(std::string_view file);                                      // 0 x 0: the file doesn't tell
} // namespace PictureFile
