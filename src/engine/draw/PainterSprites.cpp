#include "engine/draw/Painter.h"
#include "engine/draw/Sprite.h"
#include <algorithm>

// If a processor does the work of the graphics card, reading a texture's pixel takes ten times as long as mixing colours, and
// much of a stage is empty or plain. So large sprites are drawn in the pieces that the baker has made of them; slanted ones would
// get gaps.
bool Painter::IsWorthPieces(const Rect& where) const {
    constexpr float LARGE = 100 * 100, STRAIGHT = 0.01f; // pixels
    Vec room = where.Size();
    return hasCard && std::abs(place.a * place.d * room.x * room.y) >= LARGE && std::abs(place.b * room.y) < STRAIGHT &&
           std::abs(place.c * room.x) < STRAIGHT;
}

void Painter::AddEven(const Rect& pixels, const Shades& shades, Tint tint) {
    const auto& [low, high] = pixels;
    Use(nullptr);
    Add({low, Vec{high.x, low.y}, high, Vec{low.x, high.y}}, {}, tint);
    for (std::size_t i = 0; i < shades.size(); i++) {
        auto shaded = [shade = shades[i]](std::uint8_t part, int shift) {
            return std::uint8_t((part * (shade >> shift & 255) + 127) / 255);
        };
        corners[corners.size() - shades.size() + i].tint = {shaded(tint.r, 16), shaded(tint.g, 8), shaded(tint.b, 0),
                                                            shaded(tint.a, 24)};
    }
}

void Painter::Paint(const Sprite& sprite, const Rect& where, Colour colour) {
    if (sprite.pieces.empty() || !IsWorthPieces(where)) return Quad(*sprite.texture, where, sprite.cut, colour);
    if (colour.a <= 0) return;
    Vec start = place * where.low, room = Vec{place.a, place.d} * where.Size();
    for (const Sprite::Piece& piece : sprite.pieces) {
        Vec a = start + room * piece.part.low, b = start + room * piece.part.high;
        if (std::max(a.x, b.x) < 0 || std::max(a.y, b.y) < 0 || std::min(a.x, b.x) > size.x || std::min(a.y, b.y) > size.y)
            continue;
        if (piece.isEven) {
            AddEven({a, b}, piece.shades, TintOf(colour));
        } else {
            Use(sprite.texture.get());
            Add({a, Vec{b.x, a.y}, b, Vec{a.x, b.y}}, piece.cut, TintOf(colour));
        }
    }
}
