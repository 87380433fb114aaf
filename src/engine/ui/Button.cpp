/*
 * Tints the graphic by the button's state and raises onClick on a press or a release. The touch
 * handlers keep isPressed up to date, and LateUpdate turns it into a colour.
 */
#include "engine/ui/Button.h"
#include "engine/draw/Graphic.h"

COMPONENT(Button, Control);

void Button::Describe(Fields& fields) {
    fields(FIELD(onClick))(FIELD(graphic))(FIELD(isInteractable))(FIELD(isQuick))(FIELD(normalColour))(FIELD(pressedColour))(
        FIELD(disabledColour));
}

// A colour that the button hasn't set, such as a fade's, becomes the graphic's own.
static void Tint(float& seen, float& own, float& shown, float by) {
    // With own 1 and a state of 0.8, seen and shown become 0.8. In the next frame they are equal,
    // so own stays 1 and the colour doesn't sink to 0.64.
    if (seen != shown) own = seen;
    seen = shown = own * by;
}

void Button::LateUpdate() {
    Graphic* look = graphic ? graphic.Get() : object->graphic;
    if (!look) return;
    const Colour& state = !isInteractable ? disabledColour : isPressed ? pressedColour : normalColour;
    Tint(look->colour.r, own.r, shown.r, state.r);
    Tint(look->colour.g, own.g, shown.g, state.g);
    Tint(look->colour.b, own.b, shown.b, state.b);
    Tint(look->colour.a, own.a, shown.a, state.a);
}

void Button::Click() {
    if (isInteractable) onClick.Raise();
}

void Button::OnPress(const Finger&) {
    isPressed = true;
    if (isQuick) Click();
}

void Button::OnDrag(const Finger& finger) { isPressed = finger.isInside; }

void Button::OnRelease(const Finger& finger) {
    isPressed = false;
    if (finger.isInside && !isQuick) Click();
}

void Button::OnCancel() { isPressed = false; }
