/*
 * Turns a camera's place, size and width into the matrix from world units to pixels, and finds the
 * first enabled camera that lists an object's layer.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/Layers.h"
#include "engine/platform/Screen.h"
#include <algorithm>

COMPONENT(Camera, Component);

void Camera::Describe(Fields& fields) {
    fields(FIELD(size))(FIELD(width))(FIELD(depth))(FIELD(light))(FIELD(layers))(FIELD(window));
}

float Camera::Aspect() { return float(Screen::Width()) / Screen::Height(); }

Matrix Camera::ToPixels() const {
    // On a screen twice as wide as high, size 5 and width 24 give max(5, 6), so 12 units fill the
    // height.
    float scale = Screen::Height() / (2 * std::max(size, width / 2 / Aspect()));
    Matrix middle{scale, 0, 0, -scale, {float(Screen::Width()) / 2, float(Screen::Height()) / 2}};
    return middle * Placed(object->WorldAt(), object->angle, {1, 1}).Inverse();
}

const Camera& Camera::Of(const SceneObject& object) {
    for (Camera* camera : active)
        if (std::ranges::count(camera->layers, Layers::Name(object.layer))) return *camera;
    throw NoneError("Camera");
}
