#include "engine/draw/Camera.h"
#include "engine/platform/Screen.h"
#include <algorithm>

COMPONENT(Camera, Component);

void Camera::Describe(Fields& fields) { fields(FIELD(size))(FIELD(width))(FIELD(depth))(FIELD(layers)); }

float Camera::Aspect() { return float(Screen::Width()) / float(Screen::Height()); }
Matrix Camera::ToPixels() const {
    float scale = float(Screen::Height()) / (2 * std::max(size, width / 2 / Aspect()));
    Matrix middle{scale, 0, 0, -scale, {float(Screen::Width()) / 2, float(Screen::Height()) / 2}};
    return middle * Placed(object->WorldAt(), object->angle, {1, 1}).Inverse();
}
