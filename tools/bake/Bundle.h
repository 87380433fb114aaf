#pragma once
#include <string>

namespace bake {

struct Report;

// Make a file that the game can download, from a folder of assets or from baked content. Throw if it can't be written.
Report BakeBundle(const std::string& assets, const std::string& file);
void Pack(const std::string& content, const std::string& file);

} // namespace bake
