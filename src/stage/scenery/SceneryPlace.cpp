/*
 * Adapts objects to the screen and the drawing order. FitLeftPointToScreen and
 * AutoSetSortingOrderLayer do their work once, in Start, while StandsApart compares the screen
 * with its stored way on each Update and so follows a change of shape.
 */
#include "stage/scenery/SceneryPlace.h"
#include "core/GameStatic.h"
#include "engine/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Graphic.h"
#include "songs/CurrentPlay.h"
#include "stage/IStageBattle.h"

COMPONENT(FitLeftPointToScreen, Component);
COMPONENT(StandsApart, Component);
COMPONENT(AutoSetSortingOrderLayer, Component);

void FitLeftPointToScreen::Describe(Fields& fields) { fields(FIELD(leftPoint))(FIELD(padding)); }

void FitLeftPointToScreen::Start() {
    const Camera& camera = Camera::Of(*Scenes::Root());
    float halfWidth = camera.object->WorldAt().x - camera.ToWorld({}).x;
    if (CurrentPlay::ins->IsPCMode()) halfWidth = camera.size / Camera::Aspect(); // the lanes stay in the middle
    // Padding is measured before scaling and shrinks or grows with the object. With halfWidth 3,
    // padding 1 and the point at x = -5, the factor is 3 / 6 = 0.5.
    object->scale = object->scale * (halfWidth / (padding + std::abs(leftPoint->WorldAt().x)));
}

void StandsApart::Update() {
    // Width to height of the screen. Nothing moves below FIRST_ASPECT.
    constexpr float FIRST_ASPECT = 9 / 16.f, UNITS_PER_ASPECT = 3.1f, MOST_UNITS = 3.75f;
    if (!GameStatic::Battle<IStageBattle>() || CurrentPlay::ins->IsPCMode()) return; // no notes pass over the stage's middle
    // At 9:16 the room is 0; at 16:9 the product is about 3.77, which is cut to 3.75.
    float room = std::clamp((Camera::Aspect() - FIRST_ASPECT) * UNITS_PER_ASPECT, 0.f, MOST_UNITS);
    // Moves by the difference only, so repeated calls don't add up and other changes to x survive.
    // When room grows from 1 to 1.5, an object at x = -2 goes to -2.5, and one at 2 goes to 2.5.
    object->at.x += object->at.x < 0 ? way - room : room - way;
    way = room;
}

void AutoSetSortingOrderLayer::Describe(Fields& fields) { fields(FIELD(sortingOrder)); }

void AutoSetSortingOrderLayer::Start() {
    if (object->graphic) object->graphic->order = sortingOrder;
}
