#pragma once
#include "engine/Component.h"

class Painter;

// What an object looks like. An object has one at most.
class Graphic : public Component {
public:
    Colour colour;
    int order = 0; // higher ones are drawn later; among equals the tree decides. Below a canvas it counts within that canvas

    void Describe(Fields& fields) override;

    virtual void Paint(Painter& painter) = 0; // in the object's units
    virtual Rect LocalBounds() const { return object->LocalRect(); }
    virtual bool HidesAll() const { return false; } // that lies behind its bounds
    Rect WorldBounds() const;
};
