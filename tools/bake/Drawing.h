#pragma once
#include "bake/Parts.h"
#include <cstdint>
#include <map>

namespace bake {

// A part of a large picture. For an even part, one without details, the colours of the corners are enough to draw it.
struct Piece {
    int left, top, right, bottom; // pixels from the picture's upper left corner
    // Colours of an even piece, from the lower left one around, in the format of `pixels`; else empty.
    std::vector<std::uint32_t> corners;
};

// Becomes a sprite: the visible part of a drawing, or of one of its parts.
struct Picture {
    static constexpr int MOST_PIXELS = 4080; // on a side, so that an atlas page can hold it and its edges

    std::string name; // the sprite's name
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels; // alpha, red, green, blue from the top bits down; colours are multiplied by alpha

    // As in the engine's Sprite: in units of the drawing, pivot from the lower left corner.
    Point size, pivot;
    Edges border, margin;

    std::vector<Piece> pieces; // all but the empty areas; none: the picture is drawn as a whole

    int page = 0, x = 0,
        y = 0; // the picture's place in the atlas: number of the page, and pixels from the upper left corner there
};

// What is made of one SVG file.
struct Drawing {
    std::vector<Picture> pictures;
    std::string puppet; // text of the template that puts the parts together; empty: there are no parts
    // Videos or GIFs by the end of their file names. A drawing with films has no pictures.
    std::map<std::string, std::string> films;

    static Drawing Read(const std::string& svg, const std::string& name); // throws an error text
};

} // namespace bake
