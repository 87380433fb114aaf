/*
 * Compares its rectangle on each fixed step with those of the active detectors it watches for, and
 * remembers which ones it touches, so that only the beginning of a contact sets off the triggers.
 */
#include "stage/ColliderDetector.h"
#include "stage/DoTrigger.h"
#include <algorithm>

COMPONENT(ColliderDetector, Component);

void ColliderDetector::Describe(Fields& fields) { fields(FIELD(myID))(FIELD(otherIDs))(FIELD(triggers)); }

Rect ColliderDetector::Bounds() const { return BoundsOf(object->LocalRect(), object->World()); }
void ColliderDetector::FixedStep() {
    Rect mine = Bounds();
    for (auto& other : std::vector(active)) { // a trigger may switch off others
        if (!other || other == this || !std::ranges::count(otherIDs, other->myID)) continue;
        Rect its = other->Bounds();
        // The comparisons are strict: rectangles that merely share an edge don't touch.
        bool touches = mine.low.x < its.high.x && its.low.x < mine.high.x && mine.low.y < its.high.y && its.low.y < mine.high.y;
        bool touched = std::ranges::count(otherColliders, other) > 0;
        if (touches && !touched) {
            otherColliders.push_back(other);
            TriggerAll(triggers);
        } else if (!touches && touched)
            std::erase(otherColliders, other);
    }
}
