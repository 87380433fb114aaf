#pragma once
#include "engine/Component.h"

// A sheet on top of the stage, 640 units wide and as high as the screen allows, or on wider screens than 9:16, 1137.78 high and
// as wide as possible. 113.78 units are one of the stage, and both have their origin in the middle of the screen. A canvas below
// another one is only a group with an order of its own.
class Canvas : public Component {
public:
    static constexpr Vec REFERENCE{640, 640 * 16 / 9.f};
    static constexpr float UNITS = REFERENCE.y / 10; // canvas units per unit of the stage

    int sortingOrder = 0; // canvases of higher order are drawn on top

    void Describe(Fields& fields) override;
    void Wake() override { Fit(); }

    static Vec SizeInUnits();
    static float PixelsPerUnit();
    static Matrix ToPixels(); // from the canvases' world units to pixels, which count from the upper left corner
    static Vec ToWorld(Vec pixel) { return ToPixels().Inverse() * pixel; }
    static void FitAll(); // gives all canvases the size of the screen, after that has changed

private:
    void Fit();
};
