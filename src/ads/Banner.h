#pragma once
#include <functional>

// The strip of ads at the bottom of the screen. Whoever has the ads puts these in place.
namespace Banner {
inline std::function<void()> Show = [] {};
inline std::function<void()> Hide = [] {}; // for a song, unless the configuration wants it there as well
} // namespace Banner
