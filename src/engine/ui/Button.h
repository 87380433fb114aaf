#pragma once
#include "engine/ui/Control.h"

class Graphic;

// Raises `onClick` when a finger that came down on the button is lifted from it; a quick button, as soon as the finger comes
// down.
class Button : public Control {
public:
    Event<> onClick;
    Ref<Graphic> graphic; // shows the button's state; null: the object's own graphic
    bool isInteractable = true;
    // For buttons during a song: a quick button reacts as soon as it is touched, and leaves touches to the game while it isn't
    // interactable.
    bool isQuick = false;
    // The colour for the button's state is multiplied with the graphic's own colour.
    Colour normalColour, pressedColour{0.8f, 0.8f, 0.8f, 1}, disabledColour{0.5f, 0.5f, 0.5f, 0.6f};

    void Describe(Fields& fields) override;
    void LateUpdate() override;
    void Click(); // does the same as a touch
    bool IsPressed() const { return isPressed; }
    bool TakesTouches() const override { return isInteractable || !isQuick; }
    bool IsOff() const override { return !isInteractable; }

    void OnPress(const Finger&) override;
    void OnDrag(const Finger&) override;
    void OnRelease(const Finger&) override;
    void OnCancel() override;

private:
    bool isPressed = false;
    Colour own;                   // the graphic's colour without that of the button's state
    Colour shown{-1, -1, -1, -1}; // the colour that the button last gave to the graphic
};
