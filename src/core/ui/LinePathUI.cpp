/*
 * Bars come from a pool, and linePrefab is cloned when the pool has none to give. DeleteAllLines
 * returns the bars for the next path; drawing again without it adds a second set.
 */
#include "core/ui/LinePathUI.h"
#include "engine/ui/Image.h"
#include <algorithm>

COMPONENT(LinePathUI, Component);

void LinePathUI::Describe(Fields& fields) { fields(FIELD(linePrefab))(FIELD(container))(FIELD(points))(FIELD(minThickness)); }

void LinePathUI::DrawLines() {
    for (std::size_t i = 1; i < points.size(); i++) DrawSegment(points[i - 1], points[i]);
}

void LinePathUI::DrawSegment(Vec a, Vec b) {
    SceneObject* bar = linePool.Get(true);
    if (!bar) {
        bar = linePrefab->object->Clone(container.Get());
        bar->SetActive(true);
        linePool.AddInUse(bar);
    }
    // From (0, 0) to (100, 0) with a thickness of 5, the bar is 100 by 5 with its middle at (50,
    // 0).
    bar->size = {std::max(minThickness, std::abs(b.x - a.x)), std::max(minThickness, std::abs(b.y - a.y))};
    bar->SetLocalAt((a + b) * 0.5f);
}

void LinePathUI::DeleteAllLines() {
    points.clear();
    linePool.ReleaseAll();
}

void LinePathUI::SetColor(Colour colour) {
    for (auto& bar : linePool.inUseObjects)
        if (bar) bar->graphic->colour = colour;
}
