#pragma once
#include "engine/Component.h"

// Arranges the active children of its object in a column, row or grid, in their order, and can grow with them. Layouts within
// children are arranged first. Only the size of a child counts, not its scale, so a child that pops up doesn't move the others.
class Layout : public Component {
public:
    enum Kind : int { COLUMN, ROW, GRID };
    enum Side : int { START, MIDDLE, END };

    Kind kind = COLUMN;
    // Across the direction of the layout: left or top, middle, right or bottom. A grid is moved as a whole.
    Side align = MIDDLE;
    float gap = 0;
    Rect padding;         // low = left and bottom, high = right and top
    int columns = 2;      // for grids; all cells are as large as the largest child
    int rows = 0;         // above 0: the grid is filled column by column, and grows sideways
    bool grows = false;   // the object becomes as long as its children need
    bool shrinks = false; // everything is scaled down if the children need more room than there is

    void Describe(Fields& fields) override;
    void LateUpdate() override { Arrange(); }
    void Arrange(); // otherwise done in LateUpdate

private:
    void Grow(float length, bool isSideways);
    void Shrink(Vec needed);
    float Aligned(float spare) const { return spare * float(align) / 2; }
    std::vector<SceneObject*> activeChildren;
    std::optional<Vec> fullScale; // scale of the object before it was shrunk
};
