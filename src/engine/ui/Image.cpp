/*
 * Draws a sprite, or a plain area without one, into the object's rectangle. Paint narrows that
 * rectangle in steps: to the drawing's proportions if wanted, then to the part that isn't empty,
 * and last to the share that fillAmount asks for, which is thus a share of the visible sprite. A
 * sprite shown in part goes through PaintPiece, which trims place and cut alike, so that a filling
 * bar uncovers its picture without squeezing it.
 */
#include "engine/ui/Image.h"
#include "engine/draw/Painter.h"
#include <algorithm>

COMPONENT(Image, Graphic);

void Image::Describe(Fields& fields) {
    fields(FIELD(sprite))(FIELD(keepsAspect))(FIELD(takesTouches))(FIELD(fill))(FIELD(fillAmount));
}

static Rect Fitted(Rect place, Vec size) {
    Vec room = place.Size();
    // The smaller ratio lets the whole drawing fit: 100 by 50 in a room of 200 by 200 is doubled
    // to 200 by 100, around the same centre.
    Vec half = size * (std::min(room.x / size.x, room.y / size.y) / 2), middle = place.Centre();
    return {middle - half, middle + half};
}

// The rectangle is for the whole drawing; the sprite is the part of it that isn't empty.
static Rect WithoutMargin(Rect place, const Sprite& sprite) {
    Vec size = sprite.DrawingSize(), scale = place.Size() * Vec{1 / size.x, 1 / size.y};
    return {place.low + sprite.margin.low * scale, place.high - sprite.margin.high * scale};
}

static Rect ShownPart(const Rect& place, Image::Fill side, float amount) {
    Rect shown = place;
    Vec rest = place.Size() * (1 - std::clamp(amount, 0.f, 1.f));
    if (side == Image::FROM_LEFT) shown.high.x -= rest.x;
    if (side == Image::FROM_RIGHT) shown.low.x += rest.x;
    if (side == Image::FROM_BOTTOM) shown.high.y -= rest.y;
    if (side == Image::FROM_TOP) shown.low.y += rest.y;
    return shown;
}

// Paints what lies within the shown part. In `cut`, y counts downwards.
static void PaintPiece(Painter& painter, const Texture& texture, Rect place, Rect cut, const Rect& shown, Colour colour) {
    Vec scale = cut.Size() * Vec{1 / place.Size().x, 1 / place.Size().y};
    // Here low and high are how far the piece sticks out of the shown part on each side, or 0.
    Vec low{std::max(0.f, shown.low.x - place.low.x), std::max(0.f, shown.low.y - place.low.y)};
    Vec high{std::max(0.f, place.high.x - shown.high.x), std::max(0.f, place.high.y - shown.high.y)};
    place = {place.low + low, place.high - high};
    // A piece wholly outside the shown part has no area left after the trimming.
    if (place.low.x >= place.high.x || place.low.y >= place.high.y) return;
    // Since the cut's y counts downwards, what is lost at the top of the place comes off the cut's
    // low.y.
    cut = {cut.low + Vec{low.x, high.y} * scale, cut.high - Vec{high.x, low.y} * scale};
    painter.Quad(texture, place, cut, colour);
}

// The corners keep their size; the edges are stretched in one direction, the middle in both.
static void PaintStretched(Painter& painter, const Sprite& sprite, const Rect& place, const Rect& shown, Colour colour) {
    Rect b = sprite.border;
    Vec room = place.Size(), edges = b.low + b.high, cut = sprite.cut.Size() * Vec{1 / sprite.size.x, 1 / sprite.size.y};
    // Borders that don't fit shrink together: 20 and 20 in a room 30 wide give 0.75, so each takes
    // 15, and the middle column, left without width, is skipped below. The 1 in each divisor
    // prevents a division by zero when there are no borders.
    float shrink = std::min({1.f, room.x / std::max(edges.x, 1.f), room.y / std::max(edges.y, 1.f)});
    float x[] = {place.low.x, place.low.x + b.low.x * shrink, place.high.x - b.high.x * shrink, place.high.x};
    float y[] = {place.low.y, place.low.y + b.low.y * shrink, place.high.y - b.high.y * shrink, place.high.y};
    float u[] = {sprite.cut.low.x, sprite.cut.low.x + b.low.x * cut.x, sprite.cut.high.x - b.high.x * cut.x, sprite.cut.high.x};
    float v[] = {sprite.cut.high.y, sprite.cut.high.y - b.low.y * cut.y, sprite.cut.low.y + b.high.y * cut.y, sprite.cut.low.y};
    for (int i = 0; i < 3; i++)
        for (int j = 0; j < 3; j++)
            if (x[i] < x[i + 1] && y[j] < y[j + 1])
                PaintPiece(painter, *sprite.texture, {{x[i], y[j]}, {x[i + 1], y[j + 1]}}, {{u[i], v[j + 1]}, {u[i + 1], v[j]}},
                           shown, colour);
}

void Image::Paint(Painter& painter) {
    Rect place = object->LocalRect();
    if (sprite && keepsAspect) place = Fitted(place, sprite->DrawingSize());
    if (sprite) place = WithoutMargin(place, *sprite);
    Rect shown = ShownPart(place, fill, fillAmount);
    if (shown.low.x >= shown.high.x || shown.low.y >= shown.high.y) return;
    if (!sprite)
        painter.Fill(shown, colour);
    else if (sprite->HasBorder())
        PaintStretched(painter, *sprite, place, shown, colour);
    else if (shown == place)
        painter.Paint(*sprite, place, colour);
    else
        PaintPiece(painter, *sprite->texture, place, sprite->cut, shown, colour);
}
