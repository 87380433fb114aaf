#pragma once
#include "engine/Component.h"
#include "stage/IBeatTickReceiver.h"

// Scales its object on each beat, and back again.
class ImageScaleTick : public Component, public IBeatTickReceiver {
public:
    Vec scale{1, 1};
    float time = 0.5f; // seconds for one way

    void Describe(Fields& fields) override;
    void Wake() override { restScale = object->scale; }
    void Tick(int bpm) override;

private:
    Vec restScale;
};
