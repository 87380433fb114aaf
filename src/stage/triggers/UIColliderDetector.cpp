/*
 * Finds overlaps between detectors at each fixed step and sets off triggers at the moment one
 * begins. Detectors join the manager's list when enabled and leave it when disabled. The manager
 * offers both orders of a pair to CheckCollision.
 */
#include "stage/triggers/UIColliderDetector.h"
#include "engine/draw/Graphic.h"
#include "stage/triggers/DoTrigger.h"
#include <algorithm>

COMPONENT(UIColliderDetector, Component);
COMPONENT(ColliderDetector, UIColliderDetector);
COMPONENT(UIColliderDetectorManager, Component);

void UIColliderDetector::Describe(Fields& fields) { fields(FIELD(myID))(FIELD(otherIDs))(FIELD(triggers)); }

void UIColliderDetector::OnEnabled() {
    manager = UIColliderDetectorManager::Instance();
    manager->RegistorDetector(this);
}

void UIColliderDetector::OnDisabled() {
    if (manager) manager->UnRegistorDetector(this);
}

Rect UIColliderDetector::Bounds() const {
    bool hasSize = object->RectSize() != Vec{} || !object->graphic;
    return hasSize ? BoundsOf(object->LocalRect(), object->World()) : object->graphic->WorldBounds();
}

void UIColliderDetector::CheckCollision(UIColliderDetector& other) {
    // Looks one way only: the other detector reacts if its own otherIDs name this one.
    if (!std::ranges::count(otherIDs, other.myID)) return;
    Rect a = Bounds(), b = other.Bounds();
    // The comparisons are strict, so x from 0 to 2 and x from 2 to 4 share an edge but don't
    // touch.
    bool isTouching = a.low.x < b.high.x && b.low.x < a.high.x && a.low.y < b.high.y && b.low.y < a.high.y;
    bool wasTouching = std::ranges::count(otherColliders, &other) > 0;
    if (isTouching && !wasTouching) {
        otherColliders.push_back(&other);
        TriggerAll(triggers);
    } else if (!isTouching && wasTouching)
        std::erase(otherColliders, &other);
}

void UIColliderDetectorManager::FixedStep() {
    auto all = detectors; // copied, since a trigger may switch off detectors
    for (auto& detector : all)
        for (auto& other : all)
            if (detector && other && detector != other && detector->info == other->info) detector->CheckCollision(*other);
}
