#pragma once
#include "engine/draw/Texture.h"
#include <array>

// A part of a texture, and its measures. 100 units of a drawing are one unit of the stage; on a canvas they are canvas units.
struct Sprite {
    static constexpr float UNITS = 100;

    Asset<Texture> texture;
    Rect cut;    // within the texture, 0 to 1, from its upper left corner; low.y is the upper edge
    Vec size;    // in units of the drawing
    Vec pivot;   // from the lower left corner, in the same units
    Rect border; // widths of the edges that keep their size when it is stretched: low = left and bottom, high = right and top
    Rect margin; // likewise, of what is empty around it in its drawing. An Image is filled by the whole drawing
    std::string path; // in the content; empty when it was made by code

    struct Piece {
        Rect part, cut;                        // 0 to 1 of the sprite, from its lower left corner; and of the texture
        bool isEven = false;                   // nothing but colours, which run straight from corner to corner
        std::array<std::uint32_t, 4> shades{}; // these, from the lower left one around: alpha, red, green, blue from the top
                                               // bits on, multiplied by alpha
    };
    std::vector<Piece> pieces{}; // of one that is drawn sooner so where it is large. What is empty isn't there

    Rect Place() const { return {Vec{} - pivot, size - pivot}; }
    Vec DrawingSize() const { return size + margin.low + margin.high; }
    bool HasBorder() const { return border != Rect{}; }

    // A picture, or a part of it that is measured from the upper left, with its pivot in the middle. A pixel is a unit.
    static Asset<Sprite> Whole(Asset<Texture> picture);
    static std::shared_ptr<Sprite> Part(Asset<Texture> picture, Vec at, Vec size); // none: it doesn't lie within
};
