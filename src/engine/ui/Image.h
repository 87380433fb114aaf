#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"

// A sprite that fills its object's rectangle. One with borders keeps its corners; without a sprite it is a plain area.
class Image : public Graphic {
public:
    enum Fill : int { ALL, FROM_LEFT, FROM_RIGHT, FROM_BOTTOM, FROM_TOP };

    Asset<Sprite> sprite;
    bool keepsAspect = false;
    bool takesTouches = true; // what lies behind gets none
    Fill fill = ALL;
    float fillAmount = 1; // 0 to 1 of it is shown, from the named side

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    bool HidesAll() const override { return !sprite && colour.a >= 1 && fillAmount >= 1; }
};
