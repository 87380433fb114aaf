#pragma once
#include "engine/ui/Control.h"

class Image;

// A value between two ends, shown by a filled image and a handle. A finger can move it unless it is only there to be read.
class Slider : public Control {
public:
    float min = 0, max = 1, value = 0;
    bool isWhole = false; // only whole numbers
    bool isInteractable = true;
    Ref<Image> fill;          // its fill amount follows
    Ref<SceneObject> handle;  // moves along the slider's rectangle
    Event<float> onChanged;   // by a finger or by SetValue
    Event<float> onReleased;

    void Describe(Fields& fields) override;
    void Update() override;
    void SetValue(float value);

    void OnPress(const Finger&) override;
    void OnDrag(const Finger&) override;
    void OnRelease(const Finger&) override;
};
