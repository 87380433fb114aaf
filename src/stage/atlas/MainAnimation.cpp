/*
 * Plays a texture atlas animation by moving a frame number on with time and turning the present
 * frame into textured quads. Wake loads the texts and hands them to Init, which fills the sprite
 * cache, reads the animation and collects the labels of the main timeline. Update moves
 * currentFrame within the range from startFrame to endFrame, which PlayAnimation narrows to one
 * label. Paint and LocalBounds both get their list from Pieces, so what is drawn and what is
 * measured agree.
 */
#include "stage/atlas/MainAnimation.h"
#include "engine/Document.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/Time.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Painter.h"
#include <algorithm>

COMPONENT(MainAnimation, Graphic);

void MainAnimation::Describe(Fields& fields) {
    fields(FIELD(animationJson))(FIELD(spritemapJson))(FIELD(spritemap))(FIELD(sprites))(FIELD(isPlaying));
    fields.Command("PlayAnimation", &MainAnimation::PlayAnimation);
}

void MainAnimation::Wake() {
    if (animationJson.empty()) return;
    std::string map = spritemapJson.empty() ? "" : Resources::ReadText(spritemapJson + ".json");
    Asset<Texture> picture = spritemap.empty() ? nullptr : Resources::Load<Texture>(spritemap);
    if (Result made = Init(Resources::ReadText(animationJson + ".json"), map, picture); !made)
        LogError(animationJson, ".json: ", made.error);
}

// ---- what it is made of
Result MainAnimation::Init(std::string_view text, std::string_view map, Asset<Texture> picture) {
    spriteCache.clear();
    frameLabels.clear();
    labels.clear();
    // The key is the part of the path after its last slash, or the whole path if it has none.
    // try_emplace keeps the first of two equal names, but Cut, which runs next, overwrites an
    // entry of the same name.
    for (auto& sprite : sprites)
        if (sprite) spriteCache.try_emplace(sprite->path.substr(sprite->path.rfind('/') + 1), AnimateSpriteEntry{sprite});
    if (picture) Cut(map, picture);
    Result read = ReadAtlasAnimation(text, animation);
    for (auto& layer : animation.MainTimeline.LAYERS)
        for (auto& frame : layer.Frames)
            if (!frame.name.empty() && frameLabels.try_emplace(frame.name, frame.index).second) labels.push_back(frame.name);
    std::ranges::sort(labels, {}, [this](auto& label) { return frameLabels[label]; });
    currentFrame = startFrame = 0;
    endFrame = std::max(animation.MainTimeline.TimelineDuration - 1, 0);
    return read;
}

void MainAnimation::Cut(std::string_view map, const Asset<Texture>& picture) {
    std::string error;
    Document document = Document::Parse(map, error);
    if (!document) LogError("the sprite map of ", object->Path(), ": ", error);
    Value entries = document.Root()["ATLAS"]["SPRITES"];
    for (std::size_t i = 0; i < entries.Size(); i++) {
        Value entry = entries[i]["SPRITE"];
        Vec at{float(entry["x"].Number()), float(entry["y"].Number())},
            size{float(entry["w"].Number()), float(entry["h"].Number())};
        if (auto sprite = Sprite::Part(picture, at, size))
            spriteCache[entry["name"].Text()] = {sprite, entry["rotated"].Flag()};
        else
            LogError("the sprite map of ", object->Path(), ": \"", entry["name"].Text(), "\" doesn't lie in the picture");
    }
}

// ---- playing
void MainAnimation::PlayAnimation(std::string name) {
    auto label = frameLabels.find(name);
    if (label == frameLabels.end()) {
        if (auto* animator = object->GetBelow<Animator>(true)) animator->Play(name);
        return;
    }
    // Init fills labels and frameLabels together, so the name is found here. With labels at 0 and
    // 10 and a duration of 25, the first one plays frames 0 to 9 and the second one 10 to 24.
    auto next = std::ranges::find(labels, name) + 1;
    startFrame = currentFrame = label->second;
    endFrame = (next == labels.end() ? animation.MainTimeline.TimelineDuration : frameLabels[*next]) - 1;
    sinceFrame = 0;
    isPlaying = true;
}

void MainAnimation::UpdateTimeline() { currentFrame = currentFrame >= endFrame ? startFrame : currentFrame + 1; }

void MainAnimation::Update() {
    if (!isPlaying || animation.framerate <= 0) return;
    sinceFrame += Time::dt;
    // One update may cover several frames: at 24 frames a second, 0.1 seconds move on by two and
    // leave about 0.017 for the next update. The clamp limits how many rounds a huge frame rate
    // can cause.
    for (double frame = 1. / std::clamp(animation.framerate, 0.01f, 1000.f); sinceFrame >= frame; sinceFrame -= frame)
        UpdateTimeline();
}

// ---- what is seen
std::vector<MainAnimation::Piece> MainAnimation::Pieces() const {
    constexpr Matrix TO_UNITS{1 / Sprite::UNITS, 0, 0, -1 / Sprite::UNITS, {}};
    std::vector<Piece> pieces;
    for (auto& shown : animation.At(currentFrame)) {
        auto entry = spriteCache.find(*shown.sprite);
        if (entry == spriteCache.end()) continue;
        Matrix place = TO_UNITS * shown.place;
        // Turns the sprite back by a quarter.
        if (entry->second.rotated) place = place * Matrix{0, 1, -1, 0, {0, entry->second.sprite->size.x}};
        // The piece points into spriteCache, so the list may only be used until Init clears the
        // cache.
        pieces.push_back({&entry->second, place, shown.colour.OfWhite() * colour});
    }
    return pieces;
}

static Rect PlaceOf(const Sprite& sprite) { return {{0, sprite.size.y}, {sprite.size.x, 0}}; } // y goes downwards

void MainAnimation::Paint(Painter& painter) {
    Matrix place = painter.Place();
    for (const Piece& piece : Pieces()) {
        painter.SetPlace(place * piece.place);
        painter.Quad(*piece.entry->sprite->texture, PlaceOf(*piece.entry->sprite), piece.entry->sprite->cut, piece.colour);
    }
    painter.SetPlace(place);
}

Rect MainAnimation::LocalBounds() const {
    Rect all;
    // Without this flag the empty rectangle at the start would count as a piece and stretch the
    // bounds towards it.
    bool isFirst = true;
    for (const Piece& piece : Pieces()) {
        Rect one = BoundsOf(PlaceOf(*piece.entry->sprite), piece.place);
        all = isFirst ? one
                      : Rect{{std::min(all.low.x, one.low.x), std::min(all.low.y, one.low.y)},
                             {std::max(all.high.x, one.high.x), std::max(all.high.y, one.high.y)}};
        isFirst = false;
    }
    return all;
}
