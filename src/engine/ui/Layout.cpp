/*
 * Places children by their sizes, starting from the upper left corner. Arrange first collects the
 * children that count, which settles the sizes of nested layouts, then measures them and passes
 * the totals to the line or the grid variant. Both ask MakeRoom for the padded area, which may
 * first change the object's own size or scale, and then place each child.
 */
#include "engine/ui/Layout.h"
#include "engine/Lifecycle.h"
#include <algorithm>

COMPONENT(Layout, Component);

void Layout::Describe(Fields& fields) {
    fields(FIELD(kind))(FIELD(align))(FIELD(gap))(FIELD(padding))(FIELD(columns))(FIELD(rows))(FIELD(grows))(FIELD(shrinks));
}

// Moves the object so that its rectangle's upper left corner lands on the point: with a `low.x` of
// -50 and a `high.y` of 20, the corner {0, 100} gives the position {50, 80}.
static void Put(SceneObject& o, Vec upperLeft) {
    Rect own = o.LocalRect();
    o.SetLocalAt({upperLeft.x - own.low.x, upperLeft.y - own.high.y});
}

void Layout::Grow(float length, bool isSideways) {
    Vec edges = padding.low + padding.high, now = object->RectSize();
    if (isSideways)
        object->size.x += length + edges.x - now.x;
    else
        object->size.y += length + edges.y - now.y;
}

void Layout::Shrink(Vec needed) {
    // The scale is derived from the first one, so repeated calls don't add up and the object
    // regains its full scale once there is room.
    if (!fullScale) fullScale = object->scale;
    Vec room = object->RectSize() - padding.low - padding.high;
    // Room of 300 x 200 for 400 x 200 gives 0.75. The first 1 prevents enlarging, the others a
    // division by zero.
    object->scale = *fullScale * std::min({1.f, room.x / std::max(needed.x, 1.f), room.y / std::max(needed.y, 1.f)});
}

// Finds the children to arrange, and arranges what those contain first.
void Layout::CollectChildren() {
    activeChildren.clear();
    for (auto& child : object->Children()) {
        if (!child->IsActive() || child->IsTemplate() || Lifecycle::IsDoomed(child.get())) continue;
        // Must come before the sizes are read, since the inner layout may grow the child.
        if (Layout* inner = child->Get<Layout>()) inner->Arrange();
        activeChildren.push_back(child.get());
    }
}

// Grows or shrinks the object, and gives the area for the children.
Rect Layout::MakeRoom(Vec needed, bool isSideways) {
    if (grows) Grow(isSideways ? needed.x : needed.y, isSideways);
    if (shrinks) Shrink(needed);
    Rect all = object->LocalRect();
    return {all.low + padding.low, all.high - padding.high};
}

void Layout::ArrangeLine(Vec largest, Vec sum) {
    bool isRow = kind == ROW;
    float gaps = float(std::max(0, int(activeChildren.size()) - 1)) * gap;
    Rect room = MakeRoom(isRow ? Vec{sum.x + gaps, largest.y} : Vec{largest.x, sum.y + gaps}, isRow);
    Vec next{room.low.x, room.high.y};
    for (SceneObject* child : activeChildren) {
        Vec size = child->RectSize(), spare = room.Size() - size;
        Put(*child, isRow ? Vec{next.x, next.y - Aligned(spare.y)} : Vec{next.x + Aligned(spare.x), next.y});
        next += isRow ? Vec{size.x + gap, 0} : Vec{0, -size.y - gap};
    }
}

void Layout::ArrangeGrid(Vec cell) {
    int count = int(activeChildren.size());
    bool isSideways = rows > 0; // filled column by column
    // With 7 children and 3 columns there are 3 lines, the last with one child.
    int perLine = std::max(1, isSideways ? rows : columns), lines = (count + perLine - 1) / perLine;
    int across = isSideways ? lines : std::min(perLine, count), down = isSideways ? std::min(perLine, count) : lines;
    Vec gaps = Vec{float(std::max(0, across - 1)), float(std::max(0, down - 1))} * gap;
    Vec needed = Vec{cell.x * across, cell.y * down} + gaps;
    Rect room = MakeRoom(needed, isSideways);
    float left = room.low.x + Aligned(room.Size().x - needed.x);
    for (int i = 0; i < count; i++) {
        int line = i / perLine, place = i % perLine;
        int column = isSideways ? line : place, row = isSideways ? place : line;
        Vec corner{left + (cell.x + gap) * column, room.high.y - (cell.y + gap) * row};
        Vec spare = cell - activeChildren[i]->RectSize();
        // A child smaller than its cell is centred in it, whatever `align` says.
        Put(*activeChildren[i], {corner.x + spare.x / 2, corner.y - spare.y / 2});
    }
}

void Layout::Arrange() {
    CollectChildren();
    Vec largest, sum; // of the children's sizes
    for (SceneObject* child : activeChildren) {
        Vec size = child->RectSize();
        largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
        sum += size;
    }
    if (kind == GRID)
        ArrangeGrid(largest);
    else
        ArrangeLine(largest, sum);
}
