/*
 * Scales a sprite's rectangle around its pivot to stage units and hands it to the painter; without
 * a sprite, nothing is drawn.
 */
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Painter.h"

COMPONENT(SpriteRenderer, Graphic);

void SpriteRenderer::Describe(Fields& fields) { fields(FIELD(sprite))(FIELD(flipX))(FIELD(flipY)); }

Rect SpriteRenderer::LocalBounds() const {
    if (!sprite) return {};
    Rect place = sprite->Place();
    // With flipX, edges at -50 and 150 become 0.5 and -1.5.
    Vec scale{(flipX ? -1 : 1) / Sprite::UNITS, (flipY ? -1 : 1) / Sprite::UNITS};
    return {place.low * scale, place.high * scale}; // a flip swaps low and high, which mirrors the picture
}

void SpriteRenderer::Paint(Painter& painter) {
    if (sprite) painter.Paint(*sprite, LocalBounds(), colour);
}
