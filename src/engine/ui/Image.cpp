#include "engine/ui/Image.h"
#include "engine/draw/Painter.h"
#include <algorithm>

COMPONENT(Image, Graphic);

void Image::Describe(Fields& fields) {
    fields(FIELD(sprite))(FIELD(keepsAspect))(FIELD(takesTouches))(FIELD(fill))(FIELD(fillAmount));
}

static Rect Fitted(Rect place, Vec size) {
    Vec room = place.Size();
    Vec half = size * (std::min(room.x / size.x, room.y / size.y) / 2), middle = place.Centre();
    return {middle - half, middle + half};
}

// The drawing fills the rectangle; its sprite is the part of it that isn't empty.
static Rect WithoutMargin(Rect place, const Sprite& sprite) {
    Vec size = sprite.DrawingSize(), scale = place.Size() * Vec{1 / size.x, 1 / size.y};
    return {place.low + sprite.margin.low * scale, place.high - sprite.margin.high * scale};
}

// Both rectangles shortened to the part that is shown. In a cut y counts downwards.
static void Shorten(Image::Fill side, float amount, Rect& place, Rect& cut) {
    float rest = 1 - std::clamp(amount, 0.f, 1.f);
    Vec room = place.Size() * rest, in = cut.Size() * rest;
    if (side == Image::FROM_LEFT) place.high.x -= room.x, cut.high.x -= in.x;
    if (side == Image::FROM_RIGHT) place.low.x += room.x, cut.low.x += in.x;
    if (side == Image::FROM_BOTTOM) place.high.y -= room.y, cut.low.y += in.y;
    if (side == Image::FROM_TOP) place.low.y += room.y, cut.high.y -= in.y;
}

// Nine pieces: the corners keep their size, the edges stretch one way and the middle both.
static void PaintStretched(Painter& painter, const Sprite& sprite, const Rect& place, Colour colour) {
    Rect b = sprite.border;
    Vec room = place.Size(), edges = b.low + b.high, cut = sprite.cut.Size() * Vec{1 / sprite.size.x, 1 / sprite.size.y};
    float shrink = std::min({1.f, room.x / std::max(edges.x, 1.f), room.y / std::max(edges.y, 1.f)});
    float x[] = {place.low.x, place.low.x + b.low.x * shrink, place.high.x - b.high.x * shrink, place.high.x};
    float y[] = {place.low.y, place.low.y + b.low.y * shrink, place.high.y - b.high.y * shrink, place.high.y};
    float u[] = {sprite.cut.low.x, sprite.cut.low.x + b.low.x * cut.x, sprite.cut.high.x - b.high.x * cut.x, sprite.cut.high.x};
    float v[] = {sprite.cut.high.y, sprite.cut.high.y - b.low.y * cut.y, sprite.cut.low.y + b.high.y * cut.y, sprite.cut.low.y};
    for (int i = 0; i < 3; i++)
        for (int j = 0; j < 3; j++)
            if (x[i] < x[i + 1] && y[j] < y[j + 1])
                painter.Quad(*sprite.texture, {{x[i], y[j]}, {x[i + 1], y[j + 1]}}, {{u[i], v[j + 1]}, {u[i + 1], v[j]}}, colour);
}

void Image::Paint(Painter& painter) {
    Rect place = object->LocalRect(), cut = sprite ? sprite->cut : Rect();
    if (sprite && keepsAspect) place = Fitted(place, sprite->DrawingSize());
    if (sprite) place = WithoutMargin(place, *sprite);
    if (sprite && sprite->HasBorder() && fill == ALL) return PaintStretched(painter, *sprite, place, colour);
    if (fill != ALL) Shorten(fill, fillAmount, place, cut);
    if (place.low.x >= place.high.x || place.low.y >= place.high.y) return;
    if (sprite)
        painter.Quad(*sprite->texture, place, cut, colour);
    else
        painter.Fill(place, colour);
}
