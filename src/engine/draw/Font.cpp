/*
 * Opens typefaces from the resource folder, measures their characters and draws them as coverage
 * pictures. A character is first matched with a face: the font's own, else one for its script,
 * else the symbols. Measuring and drawing share these faces, so each sets the size and outline it
 * needs before asking the library. Measures and kernings are kept for the life of the font, while
 * a picture is overwritten by the next. A change of folder or language destroys all fonts, and
 * with them every reference that Get has returned.
 */
#include "engine/draw/Font.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/draw/GlyphAtlas.h"
#include <SDL2/SDL_ttf.h>
#include <algorithm>
#include <fcntl.h>
#include <map>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

static constexpr int MEASURING = 1000; // widths are measured at this size, since the library gives them in whole pixels

// A font file in memory: the library looks up each character in a dozen places, and would ask the system each time.
struct MappedFile {
    void* start = MAP_FAILED;
    std::size_t size = 0;

    explicit MappedFile(const std::string& path) {
        int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);

        struct stat facts {};

        // On any failure `start` stays MAP_FAILED, so that Read gives null and the font fails to
        // open.
        if (file < 0) return;
        if (fstat(file, &facts) == 0 && facts.st_size > 0) {
            size = std::size_t(facts.st_size);
            start = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0);
        }
        // The mapping outlives the file descriptor, which is needed no longer.
        close(file);
    }

    ~MappedFile() {
        if (start != MAP_FAILED) munmap(start, size);
    }

    SDL_RWops* Read() const { return start == MAP_FAILED ? nullptr : SDL_RWFromConstMem(start, int(size)); }
};

struct Font::Face {
    int size = MEASURING, outline = 0;
    // Must stand before `font`: members are initialised in this order, and the font is opened from
    // the mapping. The library goes on reading from it, so it is unmapped only after the
    // destructor has closed the font.
    MappedFile file;
    TTF_Font* font;

    Face(const std::string& path, int index)
        : file(Resources::Folder() + "/" + path), font(TTF_OpenFontIndexRW(file.Read(), true, size, index)) {
        if (font)
            TTF_SetFontHinting(font, TTF_HINTING_NONE);
        else
            LogError(path, ": expected a font: ", TTF_GetError());
    }

    ~Face() {
        if (font) TTF_CloseFont(font);
    }

    // Needs a font that did open. Sizes and outlines that are already set are skipped, since a
    // change makes the library drop the glyphs it has cached.
    void Use(int newSize, int newOutline) {
        if (size != newSize) TTF_SetFontSize(font, newSize);
        if (outline != newOutline) TTF_SetFontOutline(font, newOutline);
        size = newSize;
        outline = newOutline;
    }

    int Length(const std::uint16_t* text) {
        int length = 0;
        TTF_SizeUNICODE(font, text, &length, nullptr);
        return length;
    }
};

// ---- which fonts there are
static std::map<std::string, std::unique_ptr<Font>, std::less<>>& Fonts() {
    static auto& fonts = *new std::map<std::string, std::unique_ptr<Font>, std::less<>>;
    return fonts;
}

static int languageFace = 0; // index of the chosen language's face in the font file for Chinese, Japanese and Korean

Font& Font::Get(std::string_view name) {
    static std::string folder;
    if (folder != Resources::Folder()) {
        Fonts().clear();
        folder = Resources::Folder();
    }
    auto found = Fonts().find(name);
    if (found == Fonts().end()) found = Fonts().emplace(name, std::unique_ptr<Font>(new Font(name))).first;
    return *found->second;
}

void Font::SetLanguage(std::string_view code) {
    // Any other code, Japanese included, gets the first face of the collection.
    int index = code == "ko" ? 1 : code == "zh-CN" ? 2 : code == "zh-TW" ? 3 : 0;
    if (index == languageFace) return;
    languageFace = index;
    Fonts().clear();
    // New fonts get new numbers, so the old glyphs would never be found again and only take up
    // room.
    GlyphAtlas::StartAnew();
}

static int fontsSoFar = 0;

Font::Font(std::string_view name) : number(++fontsSoFar), name(name) {
    if (!TTF_WasInit()) TTF_Init();
    face = std::make_unique<Face>(Join("fonts/", name, ".ttf"), 0);
}

Font::~Font() = default;

// ---- measures
static std::string FileWith(char32_t character, const std::string& name) {
    // The first range that holds the character decides: 0x5d0 leads to the Hebrew file, while
    // 0x4e2d is in none and leads to the CJK collection.
    static const struct {
        char32_t first, last;
        const char* script;
    } SCRIPTS[] = {{0x590, 0x5ff, "hebrew"},   {0x600, 0x6ff, "arabic"},     {0xfb50, 0xfdff, "arabic"},
                   {0xfe70, 0xfeff, "arabic"}, {0x900, 0x97f, "devanagari"}, {0xe00, 0xe7f, "thai"}};

    for (auto& [first, last, script] : SCRIPTS)
        if (character >= first && character <= last) return Join("fonts/", name, "-", script, ".ttf");
    return Join("fonts/", name, "-cjk.ttc");
}

Font::Face* Font::StandIn(const std::string& file) {
    std::unique_ptr<Face>& standIn = standIns[file];
    // Only a collection has several faces to choose from. A file that fails to open is kept too,
    // so that it is tried and logged once per font.
    if (!standIn) standIn = std::make_unique<Face>(file, file.ends_with(".ttc") ? languageFace : 0);
    return standIn.get();
}

const Font::Measure& Font::MeasureOf(char32_t character) {
    if (auto known = measures.find(character); known != measures.end()) return known->second;
    auto has = [character](Face& f) { return f.font && TTF_GlyphIsProvided32(f.font, character); };
    Face* able = face.get();
    // Goes on to the next file only while no face has the character. Without a main font no others
    // are opened.
    for (auto& file : {FileWith(character, name), std::string("fonts/symbols.ttf")})
        if (face->font && !has(*able)) able = StandIn(file);
    Measure& made = measures[character];
    made.face = has(*able) ? able : nullptr;
    // This width remains if the main font couldn't be read. If merely no face has the character,
    // the main face gives the width of its sign for missing ones.
    made.width = 0.5f;
    if (Face* drawing = made.face ? made.face : face.get(); drawing->font) {
        int advance = 0;
        drawing->Use(MEASURING, 0);
        TTF_GlyphMetrics32(drawing->font, character, nullptr, nullptr, nullptr, nullptr, &advance);
        made.width = float(advance) / MEASURING;
    }
    return made;
}

float Font::Width(char32_t character) { return MeasureOf(character).width; }

// The library only tells the length of a whole text. The straight sides of an H around the pair keep overhangs out of it.
float Font::Kerning(char32_t before, char32_t character) {
    // A face that failed to open has no characters, so it ends here and Length can rely on its
    // font. The limit is there because Length takes units of 16 bits.
    if (MeasureOf(before).face != face.get() || MeasureOf(character).face != face.get() || std::max(before, character) > 0xffff)
        return 0;
    auto [known, isNew] = kernings.try_emplace(std::uint64_t(before) << 32 | character);
    if (!isNew) return known->second;
    face->Use(MEASURING, 0);
    std::uint16_t pair[] = {'H', std::uint16_t(before), std::uint16_t(character), 'H', 0}, sides[] = {'H', 'H', 0};
    // If the pair between its H's is 2700 long and HH is 1440, the pair takes 1.26; with widths of
    // 0.667 each, the correction is -0.074.
    float apart = float(face->Length(pair) - face->Length(sides)) / MEASURING;
    return known->second = apart - MeasureOf(before).width - MeasureOf(character).width;
}

// ---- pictures
using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

static Surface DrawWhite(TTF_Font* font, char32_t character) {
    return {TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255}), SDL_FreeSurface};
}

// Makes one pixel out of 4 x 4. The ink begins at `from` in the surface, `left` and `top` small pixels from the pen. Shifts
// divide by 4 and round down, also below 0.
static void Average(const SDL_Surface& big, SDL_Rect from, int left, int top, Font::Picture& into) {
    // Ink from -1 with a width of 6 gives left -1 and width 3, as it touches the pixels -1, 0 and
    // 1. x0 is then 3: the ink starts in the last quarter of the first pixel.
    into.left = left >> 2;
    into.top = (top + 3) >> 2;
    into.width = ((left + from.w + 3) >> 2) - into.left;
    into.height = into.top - ((top - from.h) >> 2);
    static std::vector<std::uint16_t> sums;
    sums.assign(std::size_t(into.width * into.height), 0);
    int x0 = left - into.left * 4, y0 = into.top * 4 - top;
    for (int y = 0; y < from.h; y++) {
        // The pitch counts bytes but from.x counts pixels, so x is added after the cast.
        auto* row =
            reinterpret_cast<const std::uint32_t*>(static_cast<const char*>(big.pixels) + (from.y + y) * big.pitch) + from.x;
        std::uint16_t* sum = &sums[(y0 + y) / 4 * into.width];
        // Alpha is the top byte. A sum is at most 16 * 255 = 4080, which fits 16 bits.
        for (int x = 0; x < from.w; x++) sum[(x0 + x) / 4] += std::uint16_t(row[x] >> 24);
    }
    into.coverage.clear();
    // Adding 8 rounds to the nearest: full cover gives 4088 / 16 = 255.
    for (int sum : sums) into.coverage.push_back(std::uint8_t((sum + 8) / 16));
}

const Font::Picture& Font::Draw(char32_t character, int size, int outline, int shift) {
    // An early return thus hands out an empty picture, which callers tell by its width of 0. The
    // coverage may still be that of an earlier character.
    picture.width = picture.height = 0;
    Face* drawing = MeasureOf(character).face ? MeasureOf(character).face : face.get();
    if (!drawing->font) return picture;
    drawing->Use(size, 0);
    Surface big = DrawWhite(drawing->font, character);
    if (outline > 0) { // the library draws only a ring
        Surface inside = std::move(big);
        drawing->Use(size, outline);
        // The surface with the ring is larger by the outline on each side, so the filled character
        // goes that far in from its corner.
        big = DrawWhite(drawing->font, character);
        SDL_Rect at{outline, outline, 0, 0};
        if (big && inside) SDL_BlitSurface(inside.get(), nullptr, big.get(), &at);
    }
    // With an outline, all of this is too far up and to the right by its width.
    int left = 0, right = 0, bottom = 0, top = 0;
    // The face still has the outline of the last Use, so these metrics belong to the surface just
    // drawn.
    TTF_GlyphMetrics32(drawing->font, character, &left, &right, &bottom, &top, nullptr);
    SDL_Rect ink{std::max(left, 0), TTF_FontAscent(drawing->font) - top, right - left, top - bottom};
    // Average reads pixels without checking, so the ink must lie within the surface. A space has
    // no ink and ends here.
    if (!big || ink.w <= 0 || ink.h <= 0 || ink.y < 0 || ink.x + ink.w > big->w || ink.y + ink.h > big->h) return picture;
    Average(*big, ink, left - outline + shift, top - outline, picture);
    return picture;
}
