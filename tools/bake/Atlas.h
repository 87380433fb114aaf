#pragma once
#include "bake/Drawing.h"

namespace bake {

// A picture from which many sprites are cut. The upper left corner has 4 x 4 white pixels for plain areas. Each sprite is
// surrounded by a copy of its own edge, so that no neighbour shows when the sprite is scaled.
struct Page {
    int width = 0, height = 0;
    std::vector<Picture*> pictures;

    void Save(const std::string& pngFile) const;
};

// Distributes pictures over new pages, and sets each Picture's page, x and y.
void Pack(std::vector<Picture*> pictures, std::vector<Page>& pages);

} // namespace bake
