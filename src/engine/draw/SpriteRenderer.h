#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"

// Shows a sprite on the stage, in the sprite's own size.
class SpriteRenderer : public Graphic {
public:
    Asset<Sprite> sprite;
    bool flipX = false, flipY = false; // mirrors the sprite at its pivot

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    Rect LocalBounds() const override;
};
