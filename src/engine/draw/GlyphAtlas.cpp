#include "engine/draw/GlyphAtlas.h"
#include "engine/draw/Font.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include <algorithm>
#include <optional>
#include <unordered_map>
#include <utility>

namespace {
constexpr int SMALLEST = 1024, LARGEST = 2048; // sides of the texture, in pixels
constexpr int WHITE = 4;                       // side of the texture's white corner, in pixels
// Two transparent pixels surround each character: the inner one, part of its cut, keeps its edge smooth; the outer one keeps
// neighbours out.
constexpr int SHOWN_MARGIN = 1, MARGIN = 2;

struct Shelf { // a row of characters of about the same height, in pixels of the texture
    int y, height;
    int end; // right edge of the last character
};

struct Atlas {
    std::optional<Texture> page; // replaced in place by a larger one, since painters hold its address
    std::unordered_map<std::uint64_t, GlyphAtlas::Glyph> glyphs;
    std::vector<Shelf> shelves;
    int generation = 0, drawn = 0;
    bool isFresh = false; // nothing has been drawn since the texture was cleared
};

Atlas& TheAtlas() {
    static Atlas& atlas = *new Atlas; // never freed: the graphics card may be gone before statics are
    return atlas;
}

void MakePage(int size) {
    Texture& page = TheAtlas().page.emplace(size, size, Texture::Pixels());
    page.Change(0, 0, WHITE, WHITE, Texture::Pixels(WHITE * WHITE * 4, 255));
    page.hasWhiteCorner = true;
    GlyphAtlas::StartAnew();
}

bool FindRoom(int width, int height, int& x, int& y) {
    auto& shelves = TheAtlas().shelves;
    int size = TheAtlas().page->Width();
    height = (height + 7) / 8 * 8;
    auto shelf = std::ranges::find_if(shelves, [&](const Shelf& s) { return s.height == height && s.end + width <= size; });
    if (shelf == shelves.end()) {
        int top = shelves.empty() ? WHITE : shelves.back().y + shelves.back().height;
        if (top + height > size || width > size) return false;
        shelf = shelves.insert(shelf, {top, height, 0});
    }
    x = shelf->end;
    y = shelf->y;
    shelf->end += width;
    return true;
}

GlyphAtlas::Glyph Place(const Font::Picture& picture, Painter& painter) {
    int width = picture.width + 2 * MARGIN, height = picture.height + 2 * MARGIN, x = 0, y = 0;
    if (picture.width == 0) return {};
    if (!FindRoom(width, height, x, y)) {
        painter.Flush();
        MakePage(std::min(TheAtlas().page->Width() * 2, LARGEST));
        if (!FindRoom(width, height, x, y)) return {};
    }
    if (TheAtlas().isFresh) painter.Flush();
    TheAtlas().isFresh = false;

    static Texture::Pixels pixels;
    pixels.assign(std::size_t(width * height * 4), 0);
    for (int row = 0; row < picture.height; row++)
        for (int column = 0; column < picture.width; column++)
            std::fill_n(&pixels[((row + MARGIN) * width + column + MARGIN) * 4], 4,
                        picture.coverage[row * picture.width + column]);
    TheAtlas().page->Change(x, y, width, height, pixels);

    constexpr int HIDDEN = MARGIN - SHOWN_MARGIN;
    Vec low{float(picture.left - SHOWN_MARGIN), float(picture.top - picture.height - SHOWN_MARGIN)};
    Vec size{float(width - 2 * HIDDEN), float(height - 2 * HIDDEN)}, corner{float(x + HIDDEN), float(y + HIDDEN)};
    float pixel = 1 / float(TheAtlas().page->Width());
    return {{low, low + size}, {corner * pixel, (corner + size) * pixel}};
}
} // namespace

const GlyphAtlas::Glyph& GlyphAtlas::Get(Font& font, char32_t character, int size, int outline, int shift, Painter& painter) {
    auto key = std::uint64_t(character) | std::uint64_t(shift) << 21 | std::uint64_t(size) << 23 | std::uint64_t(outline) << 37 |
               std::uint64_t(font.number) << 51;
    auto& glyphs = TheAtlas().glyphs;
    if (auto known = glyphs.find(key); known != glyphs.end()) return known->second;
    TheAtlas().drawn++;
    Glyph made = Place(font.Draw(character, size, outline, shift), painter); // may empty `glyphs`
    return glyphs[key] = made;
}

const Texture& GlyphAtlas::Page() { return *TheAtlas().page; }
int GlyphAtlas::Drawn() { return TheAtlas().drawn; }

int GlyphAtlas::Generation() {
    Atlas& atlas = TheAtlas();
    if (!atlas.page || !atlas.page->IsOnCard()) MakePage(SMALLEST); // for the first text, and after the screen was reopened
    return atlas.generation;
}

void GlyphAtlas::StartAnew() {
    Atlas& atlas = TheAtlas();
    atlas.glyphs.clear();
    atlas.shelves.clear();
    atlas.isFresh = true;
    atlas.generation++;
}
