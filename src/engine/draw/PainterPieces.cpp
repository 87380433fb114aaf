#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include <algorithm>

// Without a graphics card the library draws in software, with faults that these pieces avoid:
// - It takes an upright quad for a rectangle if its triangles meet on the diagonal from the upper left, so only rectangles may
//   have this diagonal.
// - A rectangle is quick, but first drawn in its whole size, however far it reaches beyond the picture.
// - In large triangles the library miscounts and reads outside of the texture.
static constexpr float LARGEST = 128; // pixels along the side of a slanted piece
static constexpr int MOST_PIECES = 64;

// The library drops a whole call if a coordinate lies outside the texture.
static float Within(float place) { return std::clamp(place, 0.f, 1.f); }
static float Area(Vec a, Vec b) { return a.x * b.y - a.y * b.x; }

// The part of a cut between two points, 0 to 1 of its width and height. They count from the lower left corner, while a cut's low
// corner is the upper left one.
static Rect Part(const Rect& cut, Vec low, Vec high) {
    Vec size = cut.Size();
    return {{cut.low.x + size.x * low.x, cut.high.y - size.y * high.y},
            {cut.low.x + size.x * high.x, cut.high.y - size.y * low.y}};
}

void Painter::AddInPieces(const Parallelogram& whole, Tint tint) {
    float area = Area(whole.across, whole.up);
    if (!(std::abs(area) > 0.01f)) return;
    Vec low{1, 1}, high; // what lies within the picture
    for (Vec corner : {Vec{}, Vec{size.x, 0}, Vec{0, size.y}, size}) {
        Vec way = corner - whole.start, place{Area(way, whole.up) / area, Area(whole.across, way) / area};
        low = {std::min(low.x, place.x), std::min(low.y, place.y)};
        high = {std::max(high.x, place.x), std::max(high.y, place.y)};
    }
    low = {std::max(low.x, 0.f), std::max(low.y, 0.f)};
    high = {std::min(high.x, 1.f), std::min(high.y, 1.f)};
    if (!(low.x < high.x && low.y < high.y)) return;

    auto piece = [&whole](Vec from, Vec to) {
        return Parallelogram{whole.start + whole.across * from.x + whole.up * from.y, whole.across * (to.x - from.x),
                             whole.up * (to.y - from.y), Part(whole.cut, from, to)};
    };
    constexpr float STRAIGHT = 0.01f; // pixels
    if (std::abs(whole.across.y) < STRAIGHT && std::abs(whole.up.x) < STRAIGHT) return AddUpright(piece(low, high), tint);
    Vec room = high - low;
    float columns = std::ceil(whole.across.Length() * room.x / LARGEST), rows = std::ceil(whole.up.Length() * room.y / LARGEST);
    if (!(columns <= MOST_PIECES && rows <= MOST_PIECES)) return; // too distorted to be recognised
    for (float y = 0; y < rows; y++)
        for (float x = 0; x < columns; x++) {
            Use(texture); // starts a new call if this one is full
            Parallelogram part =
                piece(low + room * Vec{x / columns, y / rows}, low + room * Vec{(x + 1) / columns, (y + 1) / rows});
            Vec across = part.start + part.across;
            AddSlanted({part.start, across, across + part.up, part.start + part.up}, part.cut, tint);
        }
}

// There are as many pieces across as up, so that their corners lie on the diagonal between the quad's two triangles.
void Painter::AddInPieces(const Corners& whole, const Rect& cut, Tint tint) {
    const auto& [a, b, c, d] = whole;
    float longest = std::max({(b - a).Length(), (c - d).Length(), (d - a).Length(), (c - b).Length()});
    float count = std::ceil(longest / LARGEST);
    if (!(count <= MOST_PIECES)) return;
    auto at = [&](Vec part) {
        return a + (part.x >= part.y ? (b - a) * part.x + (c - b) * part.y : (c - d) * part.x + (d - a) * part.y);
    };
    for (float y = 0; y < count; y++)
        for (float x = 0; x < count; x++) {
            Use(texture); // starts a new call if this one is full
            Vec low{x / count, y / count}, high{(x + 1) / count, (y + 1) / count};
            AddSlanted({at(low), at({high.x, low.y}), at(high), at({low.x, high.y})}, Part(cut, low, high), tint);
        }
}

// Rounds to whole pixels of the picture and texture: the library drops fractions, which would leave gaps.
void Painter::AddUpright(const Parallelogram& piece, Tint tint) {
    struct End {
        float at, from; // coordinate in the picture, and in the texture
    };

    auto ends = [](End a, End b, int pixels) {
        constexpr float SPARE = 0.1f; // of a pixel, against rounding errors
        float count = pixels;
        float low = std::floor(std::min(a.from, b.from) * count + SPARE);
        float high = std::ceil(std::max(a.from, b.from) * count - SPARE);
        if (a.at > b.at) std::swap(a, b);
        bool isMirrored = a.from > b.from;
        a.at = std::round(a.at);
        b.at = std::max(std::round(b.at), a.at + 1);
        a.from = ((isMirrored ? high : low) + SPARE) / count;
        b.from = (isMirrored ? low - SPARE : high + SPARE) / count;
        return std::pair(a, b);
    };
    const Rect& cut = piece.cut;
    auto [left, right] = ends({piece.start.x, cut.low.x}, {piece.start.x + piece.across.x, cut.high.x}, texture->Width());
    auto [top, bottom] = ends({piece.start.y, cut.high.y}, {piece.start.y + piece.up.y, cut.low.y}, texture->Height());
    for (auto& [x, y] : {std::pair(left, top), std::pair(right, top), std::pair(right, bottom), std::pair(left, bottom)})
        corners.push_back({{x.at, y.at}, tint, {Within(x.from), Within(y.from)}});
    quadsSoFar++;
}

void Painter::AddSlanted(const Corners& piece, const Rect& cut, Tint tint) {
    const auto& [a, b, c, d] = piece;
    std::pair<Vec, Vec> ends[] = {{a, {cut.low.x, cut.high.y}}, {b, cut.high}, {c, {cut.high.x, cut.low.y}}, {d, cut.low}};
    if ((c.x - a.x) * (c.y - a.y) > 0) std::rotate(ends, ends + 1, std::end(ends));
    for (auto& [at, from] : ends) {
        constexpr float SPARE = 0.01f; // pixels; the library cuts off fractions, and neighbouring pieces must still meet
        corners.push_back({{std::floor(at.x + SPARE), std::floor(at.y + SPARE)}, tint, {Within(from.x), Within(from.y)}});
    }
    quadsSoFar++;
}
