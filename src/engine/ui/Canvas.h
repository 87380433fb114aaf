#pragma once
#include "engine/Component.h"

// A sheet over the stage. It is 640 units wide and as high as the screen allows, or, on a screen wider than 9:16, 1137.78 high
// and as wide as that allows. 113.78 units are one of the stage, and the middle of the screen is the stage's origin, so that both
// can be measured against each other. Below another canvas it is only a group with an order of its own.
class Canvas : public Component {
public:
    static constexpr Vec REFERENCE{640, 640 * 16 / 9.f};
    static constexpr float UNITS = REFERENCE.y / 10; // to one unit of the stage

    int sortingOrder = 0; // higher ones lie on top

    void Describe(Fields& fields) override;
    void Wake() override { Fit(); }

    static Vec SizeInUnits();
    static float PixelsPerUnit();
    static Matrix ToPixels(); // from the world in which canvases lie to the window, whose pixels count from the upper left
    static Vec ToWorld(Vec pixel) { return ToPixels().Inverse() * pixel; }
    static void FitAll(); // the screen has changed

private:
    void Fit();
};
