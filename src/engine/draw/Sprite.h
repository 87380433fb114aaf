#pragma once
#include "engine/draw/Texture.h"
#include <array>

// A part of a texture, and its measures. 100 units of a drawing are one unit of the stage, or 100 units of a canvas.
struct Sprite {
    static constexpr float UNITS = 100;

    Asset<Texture> texture;
    Rect cut;  // within the texture, 0 to 1; low is the upper left corner
    Vec size;  // in units of the drawing
    Vec pivot; // in units of the drawing, from its lower left corner
    // Widths of the edges that keep their size when the sprite is stretched: low = left and bottom, high = right and top.
    Rect border;
    // Widths of the empty edges that were cut off the drawing: low = left and bottom, high = right and top. An Image is filled by
    // the whole drawing, with these edges.
    Rect margin;
    std::string path; // in the content; empty for sprites made by code

    struct Piece {
        Rect part;           // place in the sprite, 0 to 1 from its lower left corner
        Rect cut;            // place in the texture, 0 to 1; low is the upper left corner
        bool isEven = false; // the piece is a plain area or a gradient, which needs no texture
        // Colours of an even piece's corners, from the lower left one around, in the format of Texture::Pixels: alpha in the top
        // bits, then red, green, blue.
        std::array<std::uint32_t, 4> shades{};
    };
    std::vector<Piece> pieces{}; // the visible areas of a sprite that is drawn faster in pieces when it is large; else empty

    Rect Place() const { return {Vec{} - pivot, size - pivot}; } // the sprite's rectangle around its pivot
    Vec DrawingSize() const { return size + margin.low + margin.high; }
    bool HasBorder() const { return border != Rect{}; }

    // Makes a sprite of a whole picture, with a pixel as unit and the pivot in the middle.
    static Asset<Sprite> Whole(Asset<Texture> picture);
    // Makes a sprite of a part of a picture, in pixels from the upper left corner. Null: the part isn't inside the picture.
    static std::shared_ptr<Sprite> Part(Asset<Texture> picture, Vec at, Vec size);
};
