/*
 * Turns a finger's place along the rectangle into a value, and the value into the fill and the
 * handle's anchors. Press and drag go through Follow to SetValue, which limits the value, updates
 * the picture and raises onChanged; a cancelled touch returns to the value stored at the press.
 */
#include "engine/ui/Slider.h"
#include "engine/ui/Image.h"
#include <algorithm>

COMPONENT(Slider, Control);

void Slider::Describe(Fields& fields) {
    fields(FIELD(min))(FIELD(max))(FIELD(value))(FIELD(isWhole))(FIELD(isInteractable))(FIELD(from))(FIELD(fill))(FIELD(handle));
    fields(FIELD(onChanged))(FIELD(onReleased));
}

void Slider::LateUpdate() {
    float part = max > min ? std::clamp((value - min) / (max - min), 0.f, 1.f) : 0;
    if (fill) fill->fillAmount = part;
    if (!handle) return;
    // Only the handle's anchors are mirrored; `fillAmount` keeps the share of the value.
    if (IsReversed()) part = 1 - part;
    if (IsUpright())
        handle->anchorLow.y = handle->anchorHigh.y = part;
    else
        handle->anchorLow.x = handle->anchorHigh.x = part;
}

void Slider::SetValue(float wanted) {
    // Rounding comes before the limits, so with a `max` of 2.5 a wanted 2.7 gives 2.5, not 3.
    wanted = std::max(min, std::min(isWhole ? std::round(wanted) : wanted, max));
    if (wanted == value) return;
    value = wanted;
    LateUpdate();
    onChanged.Raise(value);
}

void Slider::Follow(const Finger& finger) {
    Rect rect = object->LocalRect();
    Vec part = finger.at - rect.low, size = rect.Size();
    float along = IsUpright() ? part.y / size.y : part.x / size.x;
    SetValue(min + (max - min) * (IsReversed() ? 1 - along : along));
}

void Slider::OnPress(const Finger& finger) {
    valueBeforeTouch = value;
    Follow(finger);
}

void Slider::OnDrag(const Finger& finger) { Follow(finger); }
void Slider::OnRelease(const Finger&) { onReleased.Raise(value); }
void Slider::OnCancel() { SetValue(valueBeforeTouch); }

bool Slider::TakesOver(const Finger& finger) {
    Vec moved = finger.at - finger.start;
    return IsUpright() ? IsDrag(moved.y, moved.x) : IsDrag(moved.x, moved.y);
}
