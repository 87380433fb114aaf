#include "modes/tilehop/HopRoad.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Painter.h"
#include "engine/platform/Screen.h"
#include "modes/tilehop/HopLevelConfig.h"
#include <algorithm>
#include <cmath>

COMPONENT(HopRoad, Graphic);

// The viewer's eye: units behind the ball and above the road, magnification, and height of the horizon on the screen.
static constexpr float BEHIND = 10, ABOVE = 7.6f, LENS = 4.85f, HORIZON = 0.8f;
static constexpr float FAR = 80, NEAR = -5; // objects between these distances are drawn
static constexpr float NEAREST = -8;        // parts of an object that are closer to the eye are cut off
static constexpr float ROAD = 5.2f;         // from the middle of the road to its edge
static constexpr Vec PLATFORM{0.95f, 0.7f}; // from the middle of a platform to its edges

static Colour Mix(Colour a, Colour b, float part) {
    return {a.r + (b.r - a.r) * part, a.g + (b.g - a.g) * part, a.b + (b.b - a.b) * part, 1};
}

// Opacity at this distance, from 0 to 1: objects fade in out of the haze.
static float Seen(float z) { return std::clamp((FAR - z) / 25, 0.f, 1.f); }

void HopRoad::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields(FIELD(tops))(FIELD(fronts))(FIELD(lamps))(FIELD(lit))(FIELD(ring))(FIELD(glow))(FIELD(ball));
}

Rect HopRoad::LocalBounds() const { return {{-100, -100}, {100, HORIZON * screen}}; }

float HopRoad::SizeAt(float z) const { return LENS / (BEHIND + z); }

Vec HopRoad::At(Place place) const {
    float size = SizeAt(place.z);
    return {place.x * size, HORIZON * screen - (ABOVE * screen - place.y) * size};
}

HopRoad::Look HopRoad::Colours() const {
    Colour own = HopLevelConfig::themeColors[theme], night{0.047f, 0.03f, 0.1f, 1},
           haze = Mix({0.29f, 0.13f, 0.42f, 1}, own, 0.35f);
    return {own, night, haze, Mix(own, {1, 1, 1, 1}, 0.25f)};
}

void HopRoad::LateUpdate() {
    constexpr float SIZE = 0.42f; // factor on the size of the ball's drawing
    float size = SizeAt(ballAt.z) / SizeAt(0) * SIZE;
    ball->object->at = At({ballAt.x, ballAt.y + 0.5f, ballAt.z});
    ball->object->scale = {size, size};
}

// ---- the ground: one picture, drawn again when screen or colour change
void HopRoad::DrawGround() {
    // Pixels per unit while the camera is at rest.
    float unit = Screen::Height() / (10 * screen), horizon = HORIZON * screen;
    Vec size{Screen::Width() / unit, 5 * screen + horizon};
    if (ground && groundSize == size && groundTheme == theme && ground->Width() == Screen::Width()) return;
    groundSize = size;
    groundTheme = theme;
    int width = Screen::Width(), height = std::max(1, int(size.y * unit));
    auto [road, night, haze, edge] = Colours();
    Colour cream{1, 0.95f, 0.87f, 1};
    Texture::Pixels pixels;
    pixels.reserve(std::size_t(width) * std::size_t(height) * 4);
    for (int y = 0; y < height; y++) {
        // Distance from the eye and width of a pixel, in units of the road.
        float depth = LENS * ABOVE * screen * unit / (y + 0.5f), pixel = depth / LENS / unit;
        float far = std::clamp(depth / (FAR + BEHIND), 0.f, 1.f);
        Colour beside = Mix(night, haze, std::pow(far, 0.8f)), on = Mix(Mix(night, road, 0.38f), Mix(haze, road, 0.4f), far);
        for (int x = 0; x < width; x++) {
            float aside = std::abs(x + 0.5f - float(width) / 2) * pixel;
            auto cover = [&](float middle, float half) { // 0 to 1: how much of this pixel a line covers
                return std::clamp((half - std::abs(aside - middle)) / pixel + 0.5f, 0.f, 1.f);
            };
            Colour c = Mix(beside, on, cover(0, ROAD));
            c = Mix(c, edge, 0.45f * std::clamp(1 - std::abs(aside - ROAD) / 0.7f, 0.f, 1.f));
            c = Mix(c, cream, 0.14f * (cover(1, 0.04f) + cover(3, 0.04f)));
            c = Mix(c, Mix(cream, edge, far), cover(ROAD, std::max(0.1f, 0.7f * pixel)));
            for (float part : {c.r, c.g, c.b, 1.f}) pixels.push_back(std::uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f));
        }
    }
    ground = std::make_shared<Texture>(width, height, std::move(pixels));
}

// ---- objects on the road
void HopRoad::Paint(Painter& painter) {
    DrawGround();
    float horizon = HORIZON * screen, half = groundSize.x / 2;
    painter.Quad(*ground, {{-half, horizon - groundSize.y}, {half, horizon}}, {{0, 0}, {1, 1}}, {1, 1, 1, 1});
    PaintBeats(painter);
    for (auto platform = platforms.rbegin(); platform != platforms.rend(); ++platform) PaintPlatform(painter, *platform);
    PaintShadow(painter);
    if (light <= 0) return;
    Vec reach = Vec{3, 2.4f} * (0.3f + 3 * light);
    Vec end{0, horizon};
    painter.Quad(*glow->texture, {end - reach, end + reach}, glow->cut,
                 Colour{1, 0.88f, 0.6f, 1}.Faded(std::min(1.f, light * 2)));
}

void HopRoad::PaintBeats(Painter& painter) const {
    const std::vector<double>& beats = path.Beats();
    Colour edge = Colours().edge;
    std::size_t first = std::size_t(std::ranges::lower_bound(beats, now + NEAR / speed) - beats.begin()), last = first;
    for (; last < beats.size() && Ahead(beats[last]) < FAR; last++) {
        float z = Ahead(beats[last]), thick = last % 4 ? 0.06f : 0.14f;
        painter.Fill({At({-ROAD, 0, z - thick}), At({ROAD, 0, z + thick})}, edge.Faded((last % 4 ? 0.25f : 0.5f) * Seen(z)));
    }
    constexpr float BESIDE = 7.2f, SIZE = 1.35f;
    for (std::size_t beat = last; beat-- > first;) { // from far to near, since lamps cover those behind them
        if (beat % 2) continue;
        float z = Ahead(beats[beat]);
        for (float side : {-1.f, 1.f})
            Stand(painter, *lamps.at(std::size_t(theme)), {side * BESIDE, 0, z}, SIZE, side > 0, Colour{}.Faded(Seen(z)));
    }
}

// The whole width of the road turns red at a missed platform, and a ring spreads from one that was hit.
void HopRoad::PaintOutcome(Painter& painter, Platform::State outcome, float x, float z, float since) const {
    if (outcome == Platform::MISSED) {
        Colour red{1, 0.3f, 0.3f, 0.5f * std::exp(-4 * since)};
        painter.Fill({At({-ROAD, 0, z - PLATFORM.y}), At({ROAD, 0, z + PLATFORM.y})}, red);
    } else if (outcome == Platform::HIT && since < 0.6f) {
        float size = 0.8f + 5 * since;
        Lay(painter, *ring, {x, 0.02f, z}, {size, size}, Colours().edge.Faded(1 - since / 0.6f));
    }
}

void HopRoad::PaintPlatform(Painter& painter, const Platform& platform) const {
    constexpr float THICK = 0.35f;
    float z = Ahead(platform.time), since = float(now - platform.time);
    if (z < NEAR || z > FAR) return;
    float x = platform.XAt(std::min(now, double(platform.time))), seen = Seen(z);
    // After a revival, platforms that were judged come again.
    Platform::State outcome = since < 0 ? Platform::AHEAD : platform.state;
    PaintOutcome(painter, outcome, x, z, since);
    bool isHit = outcome == Platform::HIT;
    std::size_t lane = std::size_t(platform.note->Lane());
    float sunk = isHit ? 0.25f * std::exp(-6 * since) : 0;
    const Note* note = notes.empty() ? nullptr : &notes.at(lane);
    bool isOwnColour = note && note->colour != Colour();
    if (isOwnColour) lane = tops.size() - 1;
    Colour tint = outcome == Platform::MISSED ? Colour{0.5f, 0.5f, 0.6f, seen} : Colour{1, 1, 1, seen},
           own = isOwnColour ? tint * note->colour : tint;
    Vec left = At({x - PLATFORM.x, -sunk, z - PLATFORM.y}), right = At({x + PLATFORM.x, THICK - sunk, z - PLATFORM.y});
    painter.Quad(*fronts.at(lane)->texture, {left, right}, fronts[lane]->cut, own);
    if (isHit) return Lay(painter, *lit, {x, THICK - sunk, z}, PLATFORM, tint);
    // The player's notes appear once they are large enough to be recognised.
    float near = note ? std::clamp((25 - z) / 10, 0.f, 1.f) : 0;
    Lay(painter, *tops.at(lane), {x, THICK, z}, PLATFORM, own * Mix({1, 1, 1, 1}, {0.4f, 0.4f, 0.4f, 1}, near));
    if (near > 0) PaintNote(painter, *note->picture, {x, THICK, z}, own.Faded(near));
}

void HopRoad::PaintNote(Painter& painter, const Sprite& note, Place middle, Colour tint) const {
    constexpr Vec SIZE{1.05f / Sprite::UNITS, 1.3f / Sprite::UNITS}; // longer than wide, since flat pictures look shorter
    Rect place = note.Place();
    Vec centre = place.Centre() * SIZE;
    Lay(painter, note, {middle.x + centre.x, middle.y, middle.z + centre.y}, place.Size() * SIZE * 0.5f, tint);
}

void HopRoad::PaintShadow(Painter& painter) const {
    float wide = 0.9f / (1 + std::max(0.f, ballAt.y) * 0.25f);
    if (ballAt.y < 0) return; // the ball has fallen off the road
    Vec low = At({ballAt.x - wide, 0.1f, ballAt.z - wide * 0.6f}), high = At({ballAt.x + wide, 0.1f, ballAt.z + wide * 0.6f});
    painter.Quad(*glow->texture, {low, high}, glow->cut, {0, 0, 0, 0.7f});
}

// Draws an upright picture that stands on its pivot.
void HopRoad::Stand(Painter& painter, const Sprite& sprite, Place foot, float size, bool isMirrored, Colour tint) const {
    float scale = size * SizeAt(foot.z) / Sprite::UNITS;
    Vec at = At(foot), by{isMirrored ? -scale : scale, scale};
    Rect place = sprite.Place();
    painter.Quad(*sprite.texture, {at + place.low * by, at + place.high * by}, sprite.cut, tint);
}

// Draws a picture flat on the road, in strips, so that perspective doesn't bend it.
void HopRoad::Lay(Painter& painter, const Sprite& sprite, Place middle, Vec half, Colour tint) const {
    float front = std::max(middle.z - half.y, NEAREST), back = middle.z + half.y;
    if (back <= front) return;
    constexpr float STRAIGHT = 4; // pixels by which a strip may get narrower
    float narrower = 2 * half.x * (SizeAt(front) - SizeAt(back)) * painter.PixelsPerUnit();
    int strips = std::clamp(int(std::ceil(narrower / STRAIGHT)), 1, 12);
    float nearest = SizeAt(front), step = (SizeAt(back) - nearest) / strips;
    auto zOf = [&](int strip) { return LENS / (nearest + step * strip) - BEHIND; };
    for (int i = 0; i < strips; i++) {
        float low = zOf(i), high = zOf(i + 1);
        auto textureY = [&](float z) { // the upper edge of the picture is the far one
            float along = (z - middle.z + half.y) / (2 * half.y);
            return sprite.cut.high.y + (sprite.cut.low.y - sprite.cut.high.y) * along;
        };
        float left = middle.x - half.x, right = middle.x + half.x, y = middle.y;
        painter.FreeQuad(*sprite.texture, {At({left, y, low}), At({right, y, low}), At({right, y, high}), At({left, y, high})},
                         {{sprite.cut.low.x, textureY(high)}, {sprite.cut.high.x, textureY(low)}}, tint);
    }
}
