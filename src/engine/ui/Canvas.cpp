/*
 * Scales the user interface to the screen: the smaller of two ratios sets the pixels per unit, so
 * the reference area always fits whole.
 */
#include "engine/ui/Canvas.h"
#include "engine/Scenes.h"
#include "engine/platform/Screen.h"
#include <algorithm>

COMPONENT(Canvas, Component);

void Canvas::Describe(Fields& fields) { fields(FIELD(sortingOrder)); }

float Canvas::PixelsPerUnit() { return std::min(Screen::Width() / REFERENCE.x, Screen::Height() / REFERENCE.y); }
Vec Canvas::SizeInUnits() { return Vec{float(Screen::Width()), float(Screen::Height())} * (1 / PixelsPerUnit()); }

Matrix Canvas::ToPixels() {
    float scale = PixelsPerUnit() * UNITS;
    // The minus turns y around, since pixels count downwards.
    return {scale, 0, 0, -scale, {float(Screen::Width()) / 2, float(Screen::Height()) / 2}};
}

void Canvas::Fit() {
    // A canvas below another one keeps the place and size it was given there.
    if (object->Parent() && object->Parent()->GetAbove<Canvas>()) return;
    object->at = {};
    object->size = SizeInUnits();
    object->scale = {1 / UNITS, 1 / UNITS};
}

void Canvas::FitAll() {
    for (SceneObject* root : {Scenes::KeptRoot(), Scenes::Root()})
        for (Canvas* canvas : root->GetAllBelow<Canvas>(true)) canvas->Fit();
}
