#pragma once
#include <string>
#include <vector>

namespace bake {

struct Report {
    std::vector<std::string> baked; // files and folders of drawings that were baked, since they weren't up to date
    std::vector<std::string> errors;
    std::vector<std::string> missing; // files that a song in a bundle needs but doesn't contain
};

// Makes the folder that the game reads from the one that people edit; see assets/README.md. Everything else in the content folder
// is deleted. Throws if nothing could be done.
Report Bake(const std::string& assets, const std::string& content);

} // namespace bake
