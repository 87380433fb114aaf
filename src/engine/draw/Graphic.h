#pragma once
#include "engine/Component.h"

class Painter;

// The look of an object, which has one Graphic at most.
class Graphic : public Component {
public:
    Colour colour;
    // Graphics of higher order are drawn on top, equal ones in the tree's order. The order counts among graphics of one canvas,
    // or of the stage.
    int order = 0;

    void Describe(Fields& fields) override;

    virtual void Paint(Painter& painter) = 0; // the painter is set to the object's place and units
    virtual Rect LocalBounds() const { return object->LocalRect(); }
    virtual bool HidesAll() const { return false; } // nothing behind the graphic's bounds can be seen
    Rect WorldBounds() const;
};
