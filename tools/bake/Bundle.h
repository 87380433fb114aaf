#pragma once
#include <string>

namespace bake {

struct Report;

// Bakes a folder of assets into a file that the game can download. Throws if the file can't be written.
Report BakeBundle(const std::string& assets, const std::string& file);
// Makes a file that the game can download from a folder of baked content. Throws if the file can't be written.
void Pack(const std::string& content, const std::string& file);

} // namespace bake
