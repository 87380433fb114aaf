#pragma once
#include "engine/Component.h"

// Looks at the stage, from where its object is. What lies below a canvas is drawn over all cameras.
class Camera : public Component {
public:
    float size = 5;  // half the height that it sees, in units of the stage
    float width = 0; // that it always sees: on a narrower screen there is more above and below
    float depth = 0; // lower ones draw first
    std::vector<std::string> layers{"Default"};
    float light = 1;             // 0 to 1, on all that it sees; dimming costs nothing, unlike a dark picture over all of it
    Rect window{{0, 0}, {1, 1}}; // the part of the screen on which it draws; what it sees doesn't change by that

    void Describe(Fields& fields) override;
    void OnEnabled() override { active.push_back(this); }
    void OnDisabled() override { std::erase(active, this); }

    Matrix ToPixels() const; // of the window; they count from the upper left corner
    Vec ToWorld(Vec pixel) const { return ToPixels().Inverse() * pixel; }
    static float Aspect(); // width to height

    static const Camera& Of(const SceneObject& object); // the one that sees it

    inline static std::vector<Camera*> active; // in the order in which they were enabled
};
