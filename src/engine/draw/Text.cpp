#include "engine/draw/Text.h"
#include "engine/draw/Font.h"
#include "engine/draw/GlyphAtlas.h"
#include "engine/draw/Painter.h"
#include "engine/draw/TextFlow.h"
#include <algorithm>

COMPONENT(Text, Graphic);

void Text::Describe(Fields& fields) {
    fields(FIELD(text))(FIELD(font))(FIELD(size))(FIELD(side))(FIELD(height))(FIELD(wraps))(FIELD(shrinks))(FIELD(hasTags));
    fields(FIELD(lineGap))(FIELD(outlineColour))(FIELD(outline))(FIELD(shadowColour))(FIELD(shadow))(FIELD(shownCharacters));
}

// The result of three steps: the letters, the place of the lines, and the letters' pictures. A step's result is kept until
// something changes that matters to the step.
struct Text::Layout {
    std::string text, font;
    bool hasTags = true;
    TextFlow flow;
    float widest = 0;  // width of the widest line without automatic breaks
    int lineCount = 0; // number of lines without automatic breaks; 0: no text has been read yet

    struct Frame {
        Rect rect;
        float size = 0, lineGap = 0;
        Alignment side = CENTER;
        Height height = MIDDLE;
        bool wraps = true, shrinks = false;
        bool operator==(const Frame&) const = default;
    };

    Frame frame;
    float size = 0;        // size of the font, after shrinking
    std::vector<Vec> pens; // start of each line on its baseline
    Rect bounds;

    struct Piece {
        Rect where, cut;
        int letter;
    };

    std::vector<Piece> fills, outlines;
    float outline = 0; // width of the outline in the pictures
    float density = 0; // pixels per unit at which the pictures were drawn
    Vec origin;        // the object's place in the window for which the letters lie on whole pixels
    Matrix lastPlace;
    int generation = -1; // GlyphAtlas::Generation when the pictures were added; -1: they have to be added anew

    void Shrink();
    void Arrange();
    void AddPictures(Painter& painter);
    void Refresh(float wantedOutline, Painter& painter);
};

static float HeightOf(int lines, float lineGap) { return TextFlow::LINE * (1 + (lines - 1) * (1 + lineGap)); }

// ---- letters
Text::Layout& Text::LayoutWithLetters() const {
    if (!layout) layout = std::make_shared<Layout>();
    Layout& laidOut = *layout;
    if (laidOut.lineCount > 0 && laidOut.text == text && laidOut.font == font && laidOut.hasTags == hasTags) return laidOut;
    laidOut.text = text;
    laidOut.font = font;
    laidOut.hasTags = hasTags;
    laidOut.flow.Read(text, Font::Get(font), hasTags);
    laidOut.flow.Break(TextFlow::ENDLESS);
    laidOut.widest = laidOut.flow.Widest();
    laidOut.lineCount = int(laidOut.flow.lines.size());
    laidOut.pens.clear();
    return laidOut;
}

Vec Text::PreferredSize() const {
    Layout& laidOut = LayoutWithLetters();
    return Vec{laidOut.widest, HeightOf(laidOut.lineCount, lineGap)} * size;
}

int Text::CharacterCount() const { return int(LayoutWithLetters().flow.letters.size()); }
bool Text::RunsFromRight() const { return LayoutWithLetters().flow.runsFromRight; }

// ---- lines
// Breaks the lines, and makes the text smaller until it fits.
void Text::Layout::Shrink() {
    constexpr int STEPS = 16; // few, since each size needs its own pictures
    constexpr float INK = 1;  // share of a line's height that must lie within the rectangle
    Vec room = frame.rect.Size();
    if (room.x <= 0) room.x = TextFlow::ENDLESS;
    if (room.y <= 0) room.y = TextFlow::ENDLESS;
    for (int step = STEPS; step >= STEPS / 2; step--) {
        size = frame.size * step / STEPS;
        bool isWhole = flow.Break(frame.wraps ? room.x / size : TextFlow::ENDLESS);
        float high = HeightOf(int(flow.lines.size()), frame.lineGap) - TextFlow::LINE + INK, spare = 0.001f * size;
        if (!frame.shrinks || (isWhole && flow.Widest() * size <= room.x + spare && high * size <= room.y + spare)) return;
    }
}

void Text::Layout::Arrange() {
    Shrink();
    auto share = [](int place) { return float(place) / 2; }; // share of the free space that comes first
    float free = frame.rect.Size().y - HeightOf(int(flow.lines.size()), frame.lineGap) * size;
    float baseline = frame.rect.high.y - free * share(frame.height) - size * (TextFlow::LINE + TextFlow::CAPITALS) / 2;
    pens.clear();
    for (auto& line : flow.lines) {
        pens.push_back({frame.rect.low.x + (frame.rect.Size().x - line.width * size) * share(frame.side), baseline});
        baseline -= size * TextFlow::LINE * (1 + frame.lineGap);
    }
    float left = std::ranges::min(pens, {}, &Vec::x).x;
    bounds = {{left - size, pens.back().y - size}, {left + (flow.Widest() + 1) * size, pens[0].y + 1.5f * size}};
    generation = -1;
}

Text::Layout& Text::LayoutWithLines() const {
    Layout& laidOut = LayoutWithLetters();
    Layout::Frame wanted{object->LocalRect(), size, lineGap, side, height, wraps, shrinks};
    if (!laidOut.pens.empty() && laidOut.frame == wanted) return laidOut;
    laidOut.frame = wanted;
    laidOut.Arrange();
    return laidOut;
}

Rect Text::WrittenArea() const {
    Layout& laidOut = LayoutWithLines();
    Vec corner{std::ranges::min(laidOut.pens, {}, &Vec::x).x,
               laidOut.pens[0].y + laidOut.size * (TextFlow::LINE + TextFlow::CAPITALS) / 2};
    Vec size = Vec{laidOut.flow.Widest(), HeightOf(int(laidOut.flow.lines.size()), lineGap)} * laidOut.size;
    return {{corner.x, corner.y - size.y}, {corner.x + size.x, corner.y}};
}

Vec Text::PlaceOf(int character) const {
    Layout& laidOut = LayoutWithLines();
    std::size_t line = laidOut.pens.size() - 1;
    while (line > 0 && laidOut.flow.lines[line].first > character) line--;
    return laidOut.pens[line] + Vec{laidOut.flow.PlaceBefore(std::max(character, 0), laidOut.flow.lines[line]) * laidOut.size, 0};
}

int Text::CharacterAt(Vec place) const {
    Layout& laidOut = LayoutWithLines();
    std::size_t line = 0;
    while (line + 1 < laidOut.pens.size() &&
           place.y < laidOut.pens[line].y - laidOut.size * (TextFlow::LINE - TextFlow::CAPITALS) / 2)
        line++;
    const TextFlow::Line& touched = laidOut.flow.lines[line];
    int end = touched.end, nearest = touched.first;
    // The place behind this line's last character belongs to the next line.
    if (line + 1 < laidOut.pens.size() && laidOut.flow.lines[line + 1].first == end) end--;
    auto distance = [&](int character) {
        return std::abs(laidOut.flow.PlaceBefore(character, touched) - (place.x - laidOut.pens[line].x) / laidOut.size);
    };
    for (int character = touched.first; character <= end; character++)
        if (distance(character) < distance(nearest)) nearest = character;
    return nearest;
}

// ---- pictures
void Text::Layout::AddPictures(Painter& painter) {
    fills.clear();
    outlines.clear();
    Font& face = Font::Get(font);
    int quarters = int(std::lround(size * density * 4)), around = int(std::lround(outline * density * 4));
    for (std::size_t i = 0; i < pens.size(); i++) {
        const TextFlow::Line& line = flow.lines[i];
        float x = std::round(pens[i].x * density + origin.x), y = std::round(pens[i].y * density - origin.y);
        for (int n = line.first; n < line.end; n++) {
            const TextFlow::Letter& letter = flow.letters[n];
            if (letter.character <= ' ') continue;
            int along = int(std::lround(letter.place * size * density * 4));
            Vec pen{x + (along >> 2) - origin.x, y + origin.y};
            auto add = [&](std::vector<Piece>& pieces, int outlineWidth) {
                auto& glyph = GlyphAtlas::Get(face, letter.character, quarters, outlineWidth, along & 3, painter);
                pieces.push_back(
                    {{(glyph.place.low + pen) * (1 / density), (glyph.place.high + pen) * (1 / density)}, glyph.cut, n});
            };
            add(fills, 0);
            if (around > 0) add(outlines, around);
        }
    }
}

// At rest the letters are drawn for exactly their pixels. While the object moves or grows, the graphics card moves and scales
// them; only if that would look bad they are drawn anew, in one of a few sizes.
void Text::Layout::Refresh(float wantedOutline, Painter& painter) {
    constexpr float LEAST = 8, MOST = 200; // limits for the font's size, in pixels
    const Matrix& place = painter.Place();
    float exact = std::clamp(painter.PixelsPerUnit(), LEAST / size, MOST / size), wanted = density;
    Vec wantedOrigin = origin;
    if (density == 0 || place == lastPlace) {
        bool isUpright = place.b == 0 && place.c == 0 && place.a == -place.d;
        wanted = exact;
        wantedOrigin = isUpright ? place.at : Vec{};
    } else if (exact > density * 1.3f || exact < density * 0.4f)
        wanted = std::exp2(std::ceil(std::log2(exact * size))) / size;
    if (wanted != density || wantedOrigin != origin || wantedOutline != outline) generation = -1;
    density = wanted;
    origin = wantedOrigin;
    outline = wantedOutline;
    lastPlace = place;

    for (int tries = 0; tries < 2 && generation != GlyphAtlas::Generation(); tries++) { // the atlas may be cleared halfway
        generation = GlyphAtlas::Generation();
        AddPictures(painter);
    }
}

void Text::Paint(Painter& painter) {
    if (size <= 0) return;
    Layout& laidOut = LayoutWithLines();
    float outlineWidth = outlineColour.a > 0 ? outline : 0, reach = outlineWidth + shadow.Length();
    if (!painter.Sees({laidOut.bounds.low - Vec{reach, reach}, laidOut.bounds.high + Vec{reach, reach}})) return;
    laidOut.Refresh(outlineWidth, painter);

    int shown = shownCharacters < 0 ? CharacterCount() : shownCharacters;
    auto paint = [&](const std::vector<Layout::Piece>& pieces, Vec shift, auto colourOf) {
        for (auto& p : pieces)
            if (p.letter < shown)
                painter.Quad(GlyphAtlas::Page(), {p.where.low + shift, p.where.high + shift}, p.cut, colourOf(p));
    };
    // While the text fades out, outline and shadow fade faster, so that they hardly shine through the letters.
    auto evenly = [this](Colour c) { return [c = c.Faded(colour.a * colour.a)](const Layout::Piece&) { return c; }; };
    // The shadow's distance, in whole pixels.
    Vec fall{std::round(shadow.x * laidOut.density) / laidOut.density, std::round(shadow.y * laidOut.density) / laidOut.density};
    if (shadowColour.a > 0) paint(outlineWidth > 0 ? laidOut.outlines : laidOut.fills, fall, evenly(shadowColour));
    paint(laidOut.outlines, {}, evenly(outlineColour));
    paint(laidOut.fills, {}, [&](const Layout::Piece& p) {
        const TextFlow::Letter& letter = laidOut.flow.letters[p.letter];
        return letter.hasColour ? letter.colour.Faded(colour.a) : colour;
    });
}
