#pragma once
#include "engine/Component.h"

// Puts its object's active children beside or below one another, in their order, and can grow with them.
class Layout : public Component {
public:
    enum Kind : int { COLUMN, ROW, GRID };
    enum Side : int { START, MIDDLE, END };

    Kind kind = COLUMN;
    Side align = MIDDLE; // across the direction
    float gap = 0;
    Rect padding;         // low = left and bottom, high = right and top
    int columns = 2;      // of a grid
    bool grows = false;   // its object becomes as long as the children need

    void Describe(Fields& fields) override;
    void LateUpdate() override { Arrange(); }
    void Arrange(); // at once
};
