#pragma once
#include "engine/Component.h"

// Arranges the active children of its object in a column, row or grid, in their order; the object can grow with them. Children
// that have a layout themselves are arranged first. Only the size of a child counts, not its scale, so a child that pops up
// doesn't move its neighbours.
class Layout : public Component {
public:
    enum Kind : int { COLUMN, ROW, GRID };
    enum Alignment : int { START, MIDDLE, END };

    Kind kind = COLUMN;
    // Place of the children across the layout's direction. START: left in a column, at the top in a row. A grid is moved sideways
    // as a whole.
    Alignment align = MIDDLE;
    float gap = 0;        // between neighbours
    Rect padding;         // low = left and bottom, high = right and top
    int columns = 2;      // number of a grid's columns; all cells are as large as the largest child
    int rows = 0;         // above 0: the grid is filled column by column, and grows sideways
    bool grows = false;   // the object becomes as long as its children need
    bool shrinks = false; // everything is scaled down if the children need more room than there is

    void Describe(Fields& fields) override;
    void LateUpdate() override { Arrange(); }
    void Arrange(); // arranges the children now, for code that can't wait for LateUpdate

private:
    void CollectChildren();
    Rect MakeRoom(Vec needed, bool isSideways);
    void ArrangeLine(Vec largest, Vec sum);
    void ArrangeGrid(Vec cell);
    void Grow(float length, bool isSideways);
    void Shrink(Vec needed);
    float Aligned(float spare) const { return spare * float(align) / 2; }
    std::vector<SceneObject*> activeChildren;
    std::optional<Vec> fullScale; // the object's scale before the first Shrink; none: there was no Shrink yet
};
