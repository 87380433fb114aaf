/*
 * Measures a row by its template's size along the scrolling direction, so no cell is needed.
 */
#include "engine/ui/ListOf.h"

COMPONENT(CellList, Component, ListSource);

void CellList::Describe(Fields& fields) { fields(FIELD(scroller))(FIELD(cellView)); }

float CellList::CellSize(VirtualList& list, int index) {
    const Vec& size = TemplateFor(index)->object->size;
    return list.isHorizontal ? size.x : size.y;
}
