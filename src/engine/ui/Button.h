#pragma once
#include "engine/ui/Control.h"

class Graphic;

// Calls `onClick` when a finger is lifted from it that also came down on it, or else as soon as it comes down.
class Button : public Control {
public:
    Event<> onClick;
    Ref<Graphic> graphic; // what shows its state; else the object's own
    bool isInteractable = true;
    // For the middle of a game: doesn't wait until the finger is lifted, and leaves fingers to the game while it can't be used.
    bool isQuick = false;
    Colour normalColour, pressedColour{0.8f, 0.8f, 0.8f, 1}, disabledColour{0.5f, 0.5f, 0.5f, 0.6f}; // multiply the graphic's own

    void Describe(Fields& fields) override;
    void LateUpdate() override; // shows its state
    void Click();               // as if it had been touched
    bool IsPressed() const { return isPressed; }
    bool TakesTouches() const override { return isInteractable || !isQuick; }
    bool IsOff() const override { return !isInteractable; }

    void OnPress(const Finger&) override;
    void OnDrag(const Finger&) override;
    void OnRelease(const Finger&) override;
    void OnCancel() override;

private:
    bool isPressed = false;
    Colour own, shown{-1, -1, -1, -1}; // the graphic's colour, without and with that of the state
};
