#pragma once
#include "engine/Asset.h"
#include "engine/Colour.h"
#include "engine/Fields.h"

struct Sprite;

// A dish that an opponent leaves behind, in the way to play that is called Plates.
struct Food {
    Asset<Sprite> foodImage;
    Colour color; // whoever has a similar one on the health bar leaves it

    void Describe(Fields& fields) { fields(FIELD(foodImage))(FIELD(color)); }
};
