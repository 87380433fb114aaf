#pragma once
#include "engine/Colour.h"
#include "engine/Vec.h"
#include <array>
#include <cstdint>
#include <vector>

class Texture;
struct Sprite;

// Gathers what is drawn, and hands it to the graphics card in as few calls as the order allows: neighbours that share a texture
// and a clip leave together.
class Painter {
public:
    void Begin(Vec pixels);                                     // a new picture of this size
    void SetClip(const Rect* pixels);                           // none: the whole picture; low is the upper left corner
    void SetPlace(const Matrix& toPixels) { place = toPixels; } // of what is painted next
    void SetLight(float part) { light = part; }                 // on what is painted next, 0 to 1
    void Quad(const Texture& texture, const Rect& where, const Rect& cut,
              Colour colour);                                           // cut: 0 to 1, low is the upper left corner
    void Paint(const Sprite& sprite, const Rect& where, Colour colour); // all of it
    // One with corners of its own, from the lower left one around. In each of its two triangles the picture lies even, so what
    // recedes far comes in several.
    using Corners = std::array<Vec, 4>;
    void FreeQuad(const Texture& texture, const Corners& corners, const Rect& cut, Colour colour);
    void Fill(const Rect& where, Colour colour); // without a picture
    void Flush();                                // sends off what has been gathered so far
    void Finish();

    const Matrix& Place() const { return place; }
    float PixelsPerUnit() const { return std::hypot(place.b, place.d); }
    bool Sees(const Rect& where) const; // some of it lies within the picture
    int Calls() const { return calls; } // of the last picture
    int Quads() const { return quads; }

private:
    struct Corner { // as the graphics library wants it
        float x, y;
        std::uint8_t r, g, b, a;
        float u, v;
    };
    struct Piece { // of a quad, from one corner along two sides; in pixels
        Vec start, across, up;
        Rect cut;
    };
    using Shades = std::array<std::uint32_t, 4>; // as in Sprite::Piece
    void Use(const Texture* other);              // none: only colours
    Corner Look(Colour colour) const;
    bool IsWorthPieces(const Rect& where) const;
    void AddEven(const Rect& pixels, const Shades& shades, Corner look);
    void Add(const Corners& pixels, const Rect& cut, Corner look);
    void AddInPieces(const Piece& whole, Corner look); // for drawing without a card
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
