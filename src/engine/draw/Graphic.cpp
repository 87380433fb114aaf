#include "engine/draw/Graphic.h"
#include <algorithm>

COMPONENT(Graphic, Component);

void Graphic::Describe(Fields& fields) { fields(FIELD(colour))(FIELD(order)); }

Rect Graphic::WorldBounds() const { return BoundsOf(LocalBounds(), object->World()); }
