/*
 * Puts an object at an edge or corner of the screen, which the camera on MapCamera converts to
 * world coordinates. On an axis where the anchor is in the middle, the object keeps its coordinate
 * from Wake.
 */
#include "core/ui/WorldObjectPositionController.h"
#include "engine/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Screen.h"

COMPONENT(WorldObjectPositionController, Component);

void WorldObjectPositionController::Describe(Fields& fields) { fields(FIELD(anchor))(FIELD(offsetPosition)); }
void WorldObjectPositionController::Wake() { startPosition = object->WorldAt(); }

void WorldObjectPositionController::OnUpdatePosition() {
    if (anchor == ScreenAnchor::MIDDLE_CENTER) return;

    enum { LOW, MIDDLE, HIGH };

    // Anchors are numbered in rows of three: 5 gives column 2 and row 1, which is the right edge
    // at the height from Wake.
    int column = int(anchor) % 3, row = int(anchor) / 3;
    Ref<SceneObject> eye = Scenes::FindObject("MapCamera");
    Vec edge =
        eye->Get<Camera>()->ToWorld({column == HIGH ? float(Screen::Width()) : 0, row == HIGH ? float(Screen::Height()) : 0});
    // Subtracted at every edge alike: a positive offset lowers x and y, which is inwards at the
    // high edges but outwards at the low ones.
    edge -= offsetPosition;
    object->SetWorldAt({column == MIDDLE ? startPosition.x : edge.x, row == MIDDLE ? startPosition.y : edge.y});
}
