#pragma once
#include "engine/ui/Control.h"

class Image;

// A value between two ends, shown by a filled image and a handle. A finger can move it unless it is only there to be read.
class Slider : public Control {
public:
    enum Side : int { LEFT, RIGHT, BOTTOM, TOP };

    float min = 0, max = 1, value = 0;
    bool isWhole = false; // only whole numbers
    bool isInteractable = true;
    Side from = LEFT;        // where its lowest value lies
    Ref<Image> fill;         // its fill amount follows
    Ref<SceneObject> handle; // moves along its parent's rectangle, by its anchor
    Event<float> onChanged;  // by a finger or by SetValue
    Event<float> onReleased;

    void Describe(Fields& fields) override;
    void LateUpdate() override; // shows it
    void SetValue(float value);

    void OnPress(const Finger&) override;
    void OnDrag(const Finger&) override;
    void OnRelease(const Finger&) override;
    void OnCancel() override; // back to what it was before the touch
    bool TakesOver(const Finger&) override;
    bool TakesTouches() const override { return isInteractable; }

private:
    bool IsUpright() const { return from == BOTTOM || from == TOP; }
    void Follow(const Finger&);
    float before = 0;
};
