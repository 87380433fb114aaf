#include "engine/ui/Layout.h"
#include "engine/Lifecycle.h"
#include <algorithm>

COMPONENT(Layout, Component);

void Layout::Describe(Fields& fields) {
    fields(FIELD(kind))(FIELD(align))(FIELD(gap))(FIELD(padding))(FIELD(columns))(FIELD(rows))(FIELD(grows))(FIELD(shrinks));
}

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
    if (!fullScale) fullScale = object->scale;
    Vec room = object->RectSize() - padding.low - padding.high;
    object->scale = *fullScale * std::min({1.f, room.x / std::max(needed.x, 1.f), room.y / std::max(needed.y, 1.f)});
}

void Layout::Arrange() {
    activeChildren.clear();
    Vec cell, sum;
    for (auto& child : object->Children()) {
        if (!child->IsActive() || child->IsTemplate() || Lifecycle::IsDoomed(child.get())) continue;
        if (Layout* inner = child->Get<Layout>()) inner->Arrange();
        Vec size = child->RectSize();
        cell = {std::max(cell.x, size.x), std::max(cell.y, size.y)};
        sum += size;
        activeChildren.push_back(child.get());
    }
    int count = int(activeChildren.size());
    bool isSideways = kind == ROW || (kind == GRID && rows > 0);
    int perLine = kind != GRID ? 1 : std::max(1, isSideways ? rows : columns), lines = (count + perLine - 1) / perLine;
    int across = isSideways ? lines : std::min(perLine, count), down = isSideways ? std::min(perLine, count) : lines;
    Vec needed = kind == COLUMN ? Vec{cell.x, sum.y} : kind == ROW ? Vec{sum.x, cell.y} : Vec{cell.x * across, cell.y * down};
    needed += Vec{float(std::max(0, across - 1)), float(std::max(0, down - 1))} * gap;
    if (grows) Grow(isSideways ? needed.x : needed.y, isSideways);
    if (shrinks) Shrink(needed);

    Rect all = object->LocalRect(), room{all.low + padding.low, all.high - padding.high};
    Vec next{room.low.x, room.high.y}, space = room.Size();
    if (kind == GRID) next.x += Aligned(space.x - cell.x * across - gap * (across - 1));
    for (int i = 0; i < count; i++) {
        SceneObject& o = *activeChildren[i];
        Vec size = o.RectSize();
        if (kind == COLUMN) {
            Put(o, {next.x + Aligned(space.x - size.x), next.y});
            next.y -= size.y + gap;
        } else if (kind == ROW) {
            Put(o, {next.x, next.y - Aligned(space.y - size.y)});
            next.x += size.x + gap;
        } else {
            int line = i / perLine, place = i % perLine;
            if (isSideways) std::swap(line, place);
            Vec corner{next.x + (cell.x + gap) * place, next.y - (cell.y + gap) * line};
            Put(o, {corner.x + (cell.x - size.x) / 2, corner.y - (cell.y - size.y) / 2});
        }
    }
}
