/*
 * Lists a graphic's fields and encloses its local bounds in world units.
 */
#include "engine/draw/Graphic.h"

COMPONENT(Graphic, Component);

void Graphic::Describe(Fields& fields) { fields(FIELD(colour))(FIELD(order)); }

Rect Graphic::WorldBounds() const { return BoundsOf(LocalBounds(), object->World()); }
