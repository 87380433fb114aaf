#pragma once
#include <string>
#include <vector>

namespace bake {

struct Report {
    std::vector<std::string> baked; // files, and folders of drawings, that were not up to date
    std::vector<std::string> errors;
    std::vector<std::string> missing; // files that a song in a bundle lacks
};

// Makes the folder that the game reads out of the one that people edit, as assets/README.md describes it. The content folder
// belongs to the baker: what nothing in the assets gives any more is deleted there. Throws where nothing could be done at all.
Report Bake(const std::string& assets, const std::string& content);

} // namespace bake
