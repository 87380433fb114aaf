#pragma once
#include "bake/Drawing.h"

namespace bake {

// A picture from which many sprites are cut. Its upper left corner has 4 x 4 white pixels for plain areas. Each sprite's edge is
// repeated around it, so that no neighbour shows when it is scaled.
struct Page {
    int width = 0, height = 0;
    std::vector<Picture*> pictures;

    void Save(const std::string& pngFile) const;
};

// Puts pictures on new pages, and stores their places in them.
void Pack(std::vector<Picture*> pictures, std::vector<Page>& pages);

} // namespace bake
