#pragma once
#include "engine/Colour.h"
#include "engine/Vec.h"
#include <array>
#include <cstdint>
#include <vector>

class Texture;
struct Sprite;

// Gathers what is drawn, and sends it to the graphics card in few calls: neighbours with the same texture and clip go together.
class Painter {
public:
    void Begin(Vec pixels);                                     // starts a new picture of this size
    void SetClip(const Rect* pixels);                           // null: the whole picture; low is the upper left corner
    void SetPlace(const Matrix& toPixels) { place = toPixels; } // for all that is painted next
    void SetLight(float part) { light = part; }                 // 0 to 1, for all that is painted next
    // cut: 0 to 1 of the texture; low is its upper left corner.
    void Quad(const Texture& texture, const Rect& where, const Rect& cut, Colour colour);
    void Paint(const Sprite& sprite, const Rect& where, Colour colour);
    // A quad with free corners, from the lower left one around. It has no perspective, so areas that recede far need several
    // quads.
    using Corners = std::array<Vec, 4>;
    void FreeQuad(const Texture& texture, const Corners& corners, const Rect& cut, Colour colour);
    void Fill(const Rect& where, Colour colour); // a plain area
    void Flush();                                // sends what has been gathered
    void Finish();

    const Matrix& Place() const { return place; }
    float PixelsPerUnit() const { return std::hypot(place.b, place.d); }
    bool Sees(const Rect& where) const; // whether any of it lies within the picture
    int Calls() const { return calls; } // draw calls of the last picture
    int Quads() const { return quads; }

private:
    struct Corner { // in the format of the graphics library
        float x, y;
        std::uint8_t r, g, b, a;
        float u, v;
    };
    struct Piece { // a quad with parallel sides, from one corner along two of them; in pixels
        Vec start, across, up;
        Rect cut;
    };
    using Shades = std::array<std::uint32_t, 4>; // colours of the corners, as in Sprite::Piece
    void Use(const Texture* other);              // texture for the next quads; null: only colours
    Corner Look(Colour colour) const;
    bool IsWorthPieces(const Rect& where) const;
    void AddEven(const Rect& pixels, const Shades& shades, Corner look);
    void Add(const Corners& pixels, const Rect& cut, Corner look);
    void AddInPieces(const Piece& whole, Corner look); // for drawing without a graphics card
    void AddInPieces(const Corners& whole, const Rect& cut, Corner look);
    void AddUpright(const Piece& piece, Corner look);
    void AddSlanted(const Corners& piece, const Rect& cut, Corner look);

    Matrix place;
    Vec size;
    float light = 1;
    std::vector<Corner> corners;
    const Texture* texture = nullptr;
    bool hasCard = true;
    int calls = 0, quads = 0, callsSoFar = 0, quadsSoFar = 0;
};
