#pragma once
#include "engine/Component.h"

class Painter;

// The look of an object, which has one Graphic at most.
class Graphic : public Component {
public:
    Colour colour;
    // Higher ones are on top, equal ones in the tree's order. Below a canvas it counts within that canvas.
    int order = 0;

    void Describe(Fields& fields) override;

    virtual void Paint(Painter& painter) = 0; // in the object's units
    virtual Rect LocalBounds() const { return object->LocalRect(); }
    virtual bool HidesAll() const { return false; } // whether nothing behind its bounds can be seen
    Rect WorldBounds() const;
};
