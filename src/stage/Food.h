#pragma once
#include "engine/Asset.h"
#include "engine/Colour.h"
#include "engine/Fields.h"

struct Sprite;

// A dish that an opponent leaves behind, in the mode "Plates".
struct Food {
    Asset<Sprite> foodImage;
    Colour color; // an opponent with a similar health-bar colour leaves this dish

    void Describe(Fields& fields) { fields(FIELD(foodImage))(FIELD(color)); }
};
