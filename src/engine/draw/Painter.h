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
    void Begin(Vec pixels); // starts a new picture of this size
    // Cuts off whatever is painted next outside of this area, whose low corner is the upper left one; null: the whole picture.
    void SetClip(const Rect* pixels);
    void SetPlace(const Matrix& toPixels) { place = toPixels; } // tells where whatever is painted next lies in the picture
    void SetLight(float part) { light = part; }                 // dims whatever is painted next: 0 is black, 1 as it is
    // cut: the part of the texture to draw, 0 to 1; its low corner is the upper left one.
    void Quad(const Texture& texture, const Rect& where, const Rect& cut, Colour colour);
    void Paint(const Sprite& sprite, const Rect& where, Colour colour);
    // A quad with free corners, from the lower left one around. It has no perspective, so areas that recede far need several
    // quads.
    using Corners = std::array<Vec, 4>;
    void FreeQuad(const Texture& texture, const Corners& corners, const Rect& cut, Colour colour);
    void Fill(const Rect& where, Colour colour); // paints a plain area
    void Flush();                                // sends what has been gathered
    void Finish();                               // ends the picture

    const Matrix& Place() const { return place; }
    float PixelsPerUnit() const { return std::hypot(place.b, place.d); }
    bool Sees(const Rect& where) const; // whether any part of this area lies within the picture
    int Calls() const { return calls; } // draw calls of the last picture
    int Quads() const { return quads; } // quads of the last picture

private:
    struct Tint { // a colour in the format of the graphics library
        std::uint8_t r, g, b, a;
    };
    struct Corner { // a quad's corner in the format of the graphics library
        Vec at;     // pixels
        Tint tint;
        Vec from; // place in the texture, 0 to 1
    };
    struct Parallelogram {     // a quad from its lower left corner along two sides
        Vec start, across, up; // pixels
        Rect cut;
    };
    using Shades = std::array<std::uint32_t, 4>; // colours of the corners, as in Sprite::Piece
    void Use(const Texture* other);              // sets the texture for the next quads; null: quads of plain colour
    Tint TintOf(Colour colour) const;
    bool IsWorthPieces(const Rect& where) const;
    void AddEven(const Rect& pixels, const Shades& shades, Tint tint);
    void Add(const Corners& pixels, const Rect& cut, Tint tint);
    // For drawing without a graphics card:
    void AddInPieces(const Parallelogram& whole, Tint tint);
    void AddInPieces(const Corners& whole, const Rect& cut, Tint tint);
    void AddUpright(const Parallelogram& piece, Tint tint);
    void AddSlanted(const Corners& piece, const Rect& cut, Tint tint);

    Matrix place;
    Vec size; // of the picture, in pixels
    float light = 1;
    std::vector<Corner> corners; // four for each quad that hasn't been sent yet
    const Texture* texture = nullptr;
    bool hasCard = true;
    int calls = 0, quads = 0;           // of the last picture
    int callsSoFar = 0, quadsSoFar = 0; // of the picture that is being painted
};
