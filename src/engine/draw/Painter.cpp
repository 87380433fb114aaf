/*
 * Collects quads that share a texture and sends them to SDL in one draw call. Begin starts a frame
 * and Finish sends what is left. Between them, quads are placed by the current matrix, dropped if
 * off the screen, tinted, and added to one list of corners. A new texture, a new clip or a full
 * list flushes that list first, which keeps the order of drawing.
 */
#include "engine/draw/Painter.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL.h>
#include <algorithm>

static constexpr std::size_t MOST_QUADS = 8192; // per draw call

// Two triangles per quad, for as many quads as a call can hold.
static const std::vector<int>& Indices() {
    static const std::vector<int> indices = [] {
        std::vector<int> made;
        // The second quad, for example, gets 4, 5, 6, 6, 7, 4.
        for (int i = 0; i < int(MOST_QUADS) * 4; i += 4)
            for (int corner : {0, 1, 2, 2, 3, 0}) made.push_back(i + corner);
        return made;
    }();
    return indices;
}

static const Texture& White() {
    static Texture& white = *new Texture(4, 4, {});
    // Filled on first use and again whenever the texture has left the card: 16 pixels of 4 bytes.
    if (!white.IsOnCard()) white.Change(0, 0, 4, 4, Texture::Pixels(64, 255));
    return white;
}

void Painter::Begin(Vec pixels) {
    size = pixels;
    hasCard = Screen::HasCard();
    texture = nullptr;
    callsSoFar = quadsSoFar = 0;
    SetClip(nullptr);
    Texture::SetBlending(nullptr);
}

void Painter::SetClip(const Rect* pixels) {
    // The quads collected so far belong to the old clip, so they must go out before it changes.
    Flush();
    if (!pixels) {
        SDL_RenderSetClipRect(Screen::Renderer(), nullptr);
        return;
    }
    // Rounds outwards so that pixels touched in part are kept: 10.4 to 20.2 gives x 10 and width
    // 11. Where high lies below low, the size becomes 0.
    int x = int(std::floor(pixels->low.x)), y = int(std::floor(pixels->low.y));
    SDL_Rect rect{x, y, std::max(0, int(std::ceil(pixels->high.x)) - x), std::max(0, int(std::ceil(pixels->high.y)) - y)};
    SDL_RenderSetClipRect(Screen::Renderer(), &rect);
}

void Painter::Use(const Texture* other) {
    if (other == texture && corners.size() < MOST_QUADS * 4) return;
    Flush();
    texture = other;
}

// Encloses the turned rectangle: each side moves the bounds only in its own direction. From (5,
// 100), across (30, 0) and up (0, -20) give 5 to 35 and 80 to 100. Touching the screen's edge
// counts as seen.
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
    Use(&from);
    if (!hasCard) return AddInPieces({a, across, up, cut}, TintOf(colour));
    Add({a, a + across, a + across + up, a + up}, cut, TintOf(colour));
}

// The corners go in the order that Add expects: lower left, lower right, upper right, upper left.
void Painter::FreeQuad(const Texture& from, const Corners& where, const Rect& cut, Colour colour) {
    Corners pixels;
    std::ranges::transform(where, pixels.begin(), [this](Vec corner) { return place * corner; });
    auto [left, right] = std::ranges::minmax(pixels, {}, &Vec::x);
    auto [top, bottom] = std::ranges::minmax(pixels, {}, &Vec::y);
    if (colour.a <= 0 || right.x < 0 || bottom.y < 0 || left.x > size.x || top.y > size.y) return;
    Use(&from);
    if (!hasCard) return AddInPieces(pixels, cut, TintOf(colour));
    Add(pixels, cut, TintOf(colour));
}

// Without a graphics card the library itself multiplies by alpha.
Painter::Tint Painter::TintOf(Colour colour) const {
    // With a card the colours are already multiplied by alpha: full red at alpha 0.5 becomes red
    // 128, alpha 128. Light darkens the colours but leaves alpha as it is.
    float share = light * (hasCard ? colour.a : 1);
    auto part = [](float value) { return std::uint8_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
    return {part(colour.r * share), part(colour.g * share), part(colour.b * share), part(colour.a)};
}

void Painter::Add(const Corners& pixels, const Rect& cut, Tint tint) {
    // The texture's rows count from the top, so the lower corners take cut.high.y.
    Vec from[] = {{cut.low.x, cut.high.y}, cut.high, {cut.high.x, cut.low.y}, cut.low};
    for (std::size_t i = 0; i < pixels.size(); i++) corners.push_back({pixels[i], tint, from[i]});
    quadsSoFar++;
}

// Small areas use the white corner of the present texture, so that they need no draw call of their own.
void Painter::Fill(const Rect& where, Colour colour) {
    constexpr std::uint32_t WHITE = 0xffffffff;
    if (colour.a > 0 && IsWorthPieces(where))
        return AddEven({place * where.low, place * where.high}, {WHITE, WHITE, WHITE, WHITE}, TintOf(colour));
    const Texture& from = texture && texture->hasWhiteCorner ? *texture : White();
    // A single point in the middle of the 4 x 4 white pixels, so that smoothing doesn't mix in
    // their neighbours.
    Vec white{2 / float(from.Width()), 2 / float(from.Height())};
    Quad(from, where, {white, white}, colour);
}

void Painter::Flush() {
    if (corners.empty()) return;
    const Corner& first = corners[0];
    int count = int(corners.size());
    static_assert(sizeof(SDL_Color) == sizeof(Tint));
    // SDL reads place, tint and cut out of the same array, stepping by one Corner each time. 8
    // corners make 2 quads and so 12 indices.
    SDL_RenderGeometryRaw(Screen::Renderer(), texture ? texture->Use() : nullptr, &first.at.x, sizeof(Corner),
                          reinterpret_cast<const SDL_Color*>(&first.tint), sizeof(Corner), &first.from.x, sizeof(Corner), count,
                          Indices().data(), count / 4 * 6, sizeof(int));
    corners.clear();
    callsSoFar++;
}

void Painter::Finish() {
    Flush();
    // Published only here, so that readers see the counts of a whole frame while the next one is
    // being counted.
    calls = callsSoFar;
    quads = quadsSoFar;
}
