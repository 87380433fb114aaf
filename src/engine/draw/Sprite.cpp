/*
 * Makes sprites in two ways: by path from a baked list, or from a picture at run time. A path's
 * entry names its page, a texture, and gives the cut in pixels, which is divided by the page's
 * size to get shares from 0 to 1. Reading ends with an error and null if the entry or its page
 * can't be had. Sprites made at run time have no pieces, so they are painted as one quad.
 */
#include "engine/draw/Sprite.h"
#include "engine/Bundle.h"
#include "engine/Resources.h"
#include "engine/TemplateSource.h"

static Rect RectOf(Value v) {
    return {{float(v[0].Number()), float(v[1].Number())}, {float(v[2].Number()), float(v[3].Number())}};
}

static Vec VecOf(Value v) { return {float(v[0].Number()), float(v[1].Number())}; }

// Each entry of the list is a piece: its place in pixels from the sprite's upper left corner, then, if the piece is even, the
// colours of its corners.
static void ReadPieces(Sprite& sprite, Value list, Vec page) {
    for (std::size_t i = 0; i < list.Size(); i++) {
        Value entry = list[i];
        Rect place = RectOf(entry);
        Sprite::Piece& piece = sprite.pieces.emplace_back();
        // Places count from the corner of the sprite's cut, which must be set before this.
        piece.cut = {sprite.cut.low + place.low * page, sprite.cut.low + place.high * page};
        Vec whole = sprite.cut.Size(), scale = page * Vec{1 / whole.x, 1 / whole.y};
        // The scale is 1 over the cut's size in pixels, and y is turned over since parts count
        // from below: in a cut of 200 x 100, the place 0, 0 to 50, 25 becomes x 0 to 0.25 and y
        // 0.75 to 1.
        piece.part = {{place.low.x * scale.x, 1 - place.high.y * scale.y}, {place.high.x * scale.x, 1 - place.low.y * scale.y}};
        // Four numbers are the place alone; an even piece needs four more, entries 4 to 7.
        piece.isEven = entry.Size() > 4;
        for (std::size_t corner = 0; piece.isEven && corner < piece.shades.size(); corner++)
            piece.shades[corner] = std::uint32_t(entry[4 + corner].Number());
    }
}

// The baked list of sprites, of the content or a bundle: {"pages": [file, ...], "sprites": {path: {"page", "cut", "size",
// "pivot", "border", "margin", "pieces"}}}. A cut is in pixels, the rest as in Sprite.
static std::shared_ptr<const void> ReadSprite(const std::string& path, std::string& error) {
    std::string root = BundlePath::RootOf(path), file = root + "sprites";
    Document list = Resources::Exists(file + ".json") ? TemplateSource::Get(file) : Document();
    // The list's keys lack the root, so it is skipped here.
    Value entry = list.Root()["sprites"][path.c_str() + root.size()];
    if (!entry) return error = "there is no such drawing", nullptr;
    auto made = std::make_shared<Sprite>();
    made->texture = Resources::Load<Texture>(list.Root()["pages"][int(entry["page"].Number())].Text());
    if (!made->texture) return error = "its picture can't be read", nullptr;
    Rect cut = RectOf(entry["cut"]);
    Vec page{1 / float(made->texture->Width()), 1 / float(made->texture->Height())};
    made->cut = {cut.low * page, cut.high * page};
    made->size = VecOf(entry["size"]);
    made->pivot = VecOf(entry["pivot"]);
    made->border = RectOf(entry["border"]);
    made->margin = RectOf(entry["margin"]);
    made->path = path;
    ReadPieces(*made, entry["pieces"], page);
    return made;
}

static void PrepareSprite(const void* sprite) { static_cast<const Sprite*>(sprite)->texture->Prepare(); }

ASSET(Sprite, ReadSprite, PrepareSprite);

static std::shared_ptr<const void> ReadPage(const std::string& path, std::string& error) {
    std::string file = Resources::ReadText(path, &error);
    auto page = error.empty() ? Texture::DecodeLater(std::move(file), error) : nullptr;
    if (page) page->hasWhiteCorner = true;
    return page;
}

ASSET(Texture, ReadPage);

Asset<Sprite> Sprite::Whole(Asset<Texture> picture) {
    // Measured before the picture is moved away. A picture without pixels gives null, since Part
    // wants a size above 0.
    Vec size{float(picture->Width()), float(picture->Height())};
    return Part(std::move(picture), {}, size);
}

std::shared_ptr<Sprite> Sprite::Part(Asset<Texture> picture, Vec at, Vec size) {
    Vec all{float(picture->Width()), float(picture->Height())}, end = at + size;
    // NaN fails these comparisons, too. Passing them means that the picture's sides are above 0,
    // which the divisions below need.
    bool isWithin = at.x >= 0 && at.y >= 0 && size.x > 0 && size.y > 0 && end.x <= all.x && end.y <= all.y;
    if (!isWithin) return nullptr;
    Rect cut{{at.x / all.x, at.y / all.y}, {end.x / all.x, end.y / all.y}};
    return std::make_shared<Sprite>(Sprite{std::move(picture), cut, size, size * 0.5f, {}, {}, {}});
}
