#pragma once
#include "engine/Component.h"
#include "stage/IBeatTickReceiver.h"

// Grows or shrinks on each beat, and comes back.
class ImageScaleTick : public Component, public IBeatTickReceiver {
public:
    Vec scale{1, 1};
    float time = 0.5f; // seconds there, and as many back

    void Describe(Fields& fields) override;
    void Wake() override { restScale = object->scale; }
    void Tick(int bpm) override;

private:
    Vec restScale;
};
