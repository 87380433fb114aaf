#pragma once
#include "engine/Component.h"

// Puts its object's active children beside or below one another, in their order, and can grow with them. What is laid out inside
// one of them is arranged first. Their size counts, not their scale: a child that pops up doesn't push the others about.
class Layout : public Component {
public:
    enum Kind : int { COLUMN, ROW, GRID };
    enum Side : int { START, MIDDLE, END };

    Kind kind = COLUMN;
    Side align = MIDDLE; // across the direction: left or top, middle, right or bottom. A grid is moved as a whole
    float gap = 0;
    Rect padding;         // low = left and bottom, high = right and top
    int columns = 2;      // of a grid, whose cells are all as large as its largest child
    int rows = 0;         // of one that is filled column by column, and grows sideways
    bool grows = false;   // its object becomes as long as the children need
    bool shrinks = false; // all of it becomes smaller where they need more than there is

    void Describe(Fields& fields) override;
    void LateUpdate() override { Arrange(); }
    void Arrange(); // at once

private:
    void Grow(float length, bool isSideways);
    void Shrink(Vec needed);
    float Aligned(float spare) const { return spare * float(align) / 2; }
    std::vector<SceneObject*> items; // while it arranges them
    std::optional<Vec> fullScale;    // of its object, if it shrinks
};
