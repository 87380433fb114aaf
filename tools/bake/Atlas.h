#pragma once
#include "bake/Drawing.h"

namespace bake {

// A picture that many sprites are cut from. At the upper left it has a white block of 4 x 4 pixels, for plain areas. Around each
// sprite its outermost pixels go on for one more, so that the graphics card meets no foreign ones where it stretches it.
struct Page {
    int width = 0, height = 0;
    std::vector<Picture*> pictures;

    void Save(const std::string& pngFile) const;
};

void Pack(std::vector<Picture*> pictures, std::vector<Page>& pages); // onto new ones, and notes their places in them

} // namespace bake
