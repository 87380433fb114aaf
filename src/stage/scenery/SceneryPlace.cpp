#include "stage/scenery/SceneryPlace.h"
#include "engine/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Graphic.h"
#include "songs/LevelController.h"

COMPONENT(FitLeftPointToScreen, Component);
COMPONENT(AutoSetSortingOrderLayer, Component);

void FitLeftPointToScreen::Describe(Fields& fields) { fields(FIELD(leftPoint))(FIELD(padding)); }
void FitLeftPointToScreen::Start() {
    const Camera& camera = Camera::Of(*Scenes::Root());
    float halfWidth = camera.object->WorldAt().x - camera.ToWorld({}).x;
    if (LevelController::ins->IsPCMode()) halfWidth = camera.size / Camera::Aspect(); // the lanes keep to the middle
    object->scale = object->scale * (halfWidth / (padding + std::abs(leftPoint->WorldAt().x)));
}

void AutoSetSortingOrderLayer::Describe(Fields& fields) { fields(FIELD(sortingOrder)); }
void AutoSetSortingOrderLayer::Start() {
    if (object->graphic) object->graphic->order = sortingOrder;
}
