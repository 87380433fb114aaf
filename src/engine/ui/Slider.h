#pragma once
#include "engine/ui/Control.h"

class Image;

// A value within a range, shown by a filled image and a handle. A finger can change it if the slider is interactable.
class Slider : public Control {
public:
    enum Edge : int { LEFT, RIGHT, BOTTOM, TOP };

    float min = 0, max = 1, value = 0;
    bool isWhole = false; // only whole numbers are allowed
    bool isInteractable = true;
    Edge from = LEFT;        // where the lowest value lies
    Ref<Image> fill;         // an image whose fillAmount follows the value
    Ref<SceneObject> handle; // an object whose anchors move along its parent's rectangle
    Event<float> onChanged;  // raised for changes by a finger or SetValue
    Event<float> onReleased;

    void Describe(Fields& fields) override;
    void LateUpdate() override;
    void SetValue(float value);

    void OnPress(const Finger&) override;
    void OnDrag(const Finger&) override;
    void OnRelease(const Finger&) override;
    void OnCancel() override; // restores the value from before the touch
    bool TakesOver(const Finger&) override;
    bool TakesTouches() const override { return isInteractable; }

private:
    bool IsUpright() const { return from == BOTTOM || from == TOP; }
    bool IsReversed() const { return from == RIGHT || from == TOP; }
    void Follow(const Finger&);
    float valueBeforeTouch = 0;
};
