#pragma once
#include <string>

namespace bake {

struct Report;

// Makes one file that the game can download, as it has the content beside it: out of a folder of assets, or of baked content.
// Throws where it can't be written.
Report BakeBundle(const std::string& assets, const std::string& file);
void Pack(const std::string& content, const std::string& file);

} // namespace bake
