#include "engine/draw/Graphic.h"
#include <algorithm>

COMPONENT(Graphic, Component);

void Graphic::Describe(Fields& fields) { fields(FIELD(colour))(FIELD(order)); }

Rect Graphic::WorldBounds() const {
    Matrix world = object->World();
    Rect r = LocalBounds();
    Vec a = world * r.low, b = world * r.high, c = world * Vec{r.low.x, r.high.y}, d = world * Vec{r.high.x, r.low.y};
    return {{std::min({a.x, b.x, c.x, d.x}), std::min({a.y, b.y, c.y, d.y})},
            {std::max({a.x, b.x, c.x, d.x}), std::max({a.y, b.y, c.y, d.y})}};
}
