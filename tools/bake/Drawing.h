#pragma once
#include "bake/Parts.h"
#include <cstdint>
#include <map>

namespace bake {

// A part of a large picture. An even one can be drawn by the colours of its corners alone.
struct Piece {
    int left, top, right, bottom;       // in pixels of the picture
    std::vector<std::uint32_t> corners; // of an even one, from the lower left one around; colours as in the picture
};

// What becomes a sprite: the visible part of a drawing, or of one of its parts.
struct Picture {
    static constexpr int MOST_PIXELS = 4080; // a side; an atlas page holds it together with its edges

    std::string name; // the sprite's
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels; // alpha, red, green, blue from the top bits on; colours multiplied by alpha

    // As the engine's Sprite has them: in units of the drawing, the pivot from the lower left corner.
    Point size, pivot;
    Edges border, margin;

    std::vector<Piece> pieces; // without what is empty; none: it is drawn whole

    int page = 0, x = 0, y = 0; // its place in the atlas
};

struct Drawing {
    std::vector<Picture> pictures;
    std::string puppet;                       // the template that puts the parts together; none where there are no parts
    std::map<std::string, std::string> films; // videos or GIFs, by what follows its path; where it is one, there are no pictures

    static Drawing Read(const std::string& svg, const std::string& name); // throws what is wrong with it
};

} // namespace bake
