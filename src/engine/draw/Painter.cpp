#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL.h>
#include <algorithm>

static constexpr std::size_t MOST_QUADS = 8192; // in one call

// Two triangles a quad, for as many as a call can hold.
static const std::vector<int>& Indices() {
    static const std::vector<int> indices = [] {
        std::vector<int> made;
        for (int i = 0; i < int(MOST_QUADS) * 4; i += 4)
            for (int corner : {0, 1, 2, 2, 3, 0}) made.push_back(i + corner);
        return made;
    }();
    return indices;
}
static const Texture& White() {
    static Texture& white = *new Texture(4, 4, {});
    if (!white.IsOnCard()) white.Change(0, 0, 4, 4, Texture::Pixels(64, 255));
    return white;
}

void Painter::Begin(Vec pixels) {
    size = pixels;
    hasCard = Screen::HasCard();
    texture = nullptr;
    callsSoFar = quadsSoFar = 0;
    SetClip(nullptr);
}
void Painter::SetClip(const Rect* pixels) {
    Flush();
    if (!pixels) {
        SDL_RenderSetClipRect(Screen::Renderer(), nullptr);
        return;
    }
    int x = int(std::floor(pixels->low.x)), y = int(std::floor(pixels->low.y));
    SDL_Rect rect{x, y, std::max(0, int(std::ceil(pixels->high.x)) - x), std::max(0, int(std::ceil(pixels->high.y)) - y)};
    SDL_RenderSetClipRect(Screen::Renderer(), &rect);
}

void Painter::Use(const Texture& other) {
    if (&other == texture && corners.size() < MOST_QUADS * 4) return;
    Flush();
    texture = &other;
}
bool Painter::Sees(const Rect& where) const {
    Vec a = place * where.low, room = where.Size();
    Vec across{place.a * room.x, place.c * room.x}, up{place.b * room.y, place.d * room.y};
    float left = a.x + std::min(0.f, across.x) + std::min(0.f, up.x), right = a.x + std::max(0.f, across.x) + std::max(0.f, up.x);
    float top = a.y + std::min(0.f, across.y) + std::min(0.f, up.y), bottom = a.y + std::max(0.f, across.y) + std::max(0.f, up.y);
    return right >= 0 && bottom >= 0 && left <= size.x && top <= size.y;
}
void Painter::Quad(const Texture& from, const Rect& where, const Rect& cut, Colour colour) {
    if (colour.a <= 0 || !Sees(where)) return;
    Vec a = place * where.low, room = where.Size();
    Vec across{place.a * room.x, place.c * room.x}, up{place.b * room.y, place.d * room.y};
    Use(from);
    colour.r *= light, colour.g *= light, colour.b *= light;
    if (!hasCard) return AddInPieces({a, across, up, cut}, colour);
    auto part = [&](float value) { return std::uint8_t(std::clamp(value * colour.a, 0.f, 1.f) * 255 + 0.5f); };
    Corner c{a.x, a.y, part(colour.r), part(colour.g), part(colour.b), part(1), cut.low.x, cut.high.y};
    auto add = [&](float x, float y, float u, float v) {
        c.x = x, c.y = y, c.u = u, c.v = v;
        corners.push_back(c);
    };
    add(a.x, a.y, cut.low.x, cut.high.y);
    add(a.x + across.x, a.y + across.y, cut.high.x, cut.high.y);
    add(a.x + across.x + up.x, a.y + across.y + up.y, cut.high.x, cut.low.y);
    add(a.x + up.x, a.y + up.y, cut.low.x, cut.low.y);
    quadsSoFar++;
}
void Painter::Fill(const Rect& where,
                   Colour colour) { // from the white corner of whatever is in use, so that it doesn't end the call
    const Texture& from = texture && texture->hasWhiteCorner ? *texture : White();
    Vec white{2 / float(from.Width()), 2 / float(from.Height())};
    Quad(from, where, {white, white}, colour);
}

void Painter::Flush() {
    if (corners.empty()) return;
    const Corner& first = corners[0];
    int count = int(corners.size());
    static_assert(sizeof(SDL_Color) == 4);
    SDL_RenderGeometryRaw(Screen::Renderer(), texture->Use(), &first.x, sizeof(Corner),
                          reinterpret_cast<const SDL_Color*>(&first.r), sizeof(Corner), &first.u, sizeof(Corner), count,
                          Indices().data(), count / 4 * 6, sizeof(int));
    corners.clear();
    callsSoFar++;
}
void Painter::Finish() {
    Flush();
    calls = callsSoFar;
    quads = quadsSoFar;
}
