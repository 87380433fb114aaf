#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"

// A sprite that fills its object's rectangle; the sprite's borders keep their size. An image without a sprite is a plain area.
class Image : public Graphic {
public:
    enum Fill : int { ALL, FROM_LEFT, FROM_RIGHT, FROM_BOTTOM, FROM_TOP };

    Asset<Sprite> sprite;
    bool keepsAspect = false;
    bool takesTouches = true; // objects behind the image get no touches
    Fill fill = ALL;
    float fillAmount = 1; // the shown part, 0 to 1 from the side that `fill` names

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    bool HidesAll() const override { return !sprite && colour.a >= 1 && fillAmount >= 1; }
};
