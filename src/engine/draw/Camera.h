#pragma once
#include "engine/Component.h"

// Looks at the stage from the place of its object. Whatever lies below a Canvas is drawn on top of all cameras.
class Camera : public Component {
public:
    float size = 5;  // half the visible height, in units of the stage
    float width = 0; // least visible width, in units of the stage: narrow screens show more above and below instead
    float depth = 0; // cameras of lower depth draw first
    std::vector<std::string> layers{"Default"};
    float light = 1;             // 0 to 1, dims all that the camera sees; costs nothing, unlike a dark picture on top
    Rect window{{0, 0}, {1, 1}}; // part of the screen, 0 to 1 from the lower left, beyond which the picture is cut off

    void Describe(Fields& fields) override;
    void OnEnabled() override { active.push_back(this); }
    void OnDisabled() override { std::erase(active, this); }

    Matrix ToPixels() const; // from world units to pixels, which count from the upper left corner of the screen
    Vec ToWorld(Vec pixel) const { return ToPixels().Inverse() * pixel; }
    static float Aspect(); // the screen's width divided by its height

    static const Camera& Of(const SceneObject& object); // the camera that sees this object

    inline static std::vector<Camera*> active; // all enabled cameras, in the order in which they were enabled
};
