#pragma once
#include "menus/home/HomeStage.h"

// Turns the camera on its object to the home stage, so that a part of that lies where the menu leaves room for it. The view
// glides there from where the menu before has looked.
class StageView : public Component {
public:
    Ref<HomeStage> design;   // the stage, where none stands yet. It is read, and let go, with the menus
    Rect shows;              // of the stage; more is seen around it
    Ref<SceneObject> window; // on a canvas: the part of the screen in which it lies
    float glides = 0.6f;     // seconds
    bool liftsLogo = false;  // where more is seen above, it stays as near to the upper edge

    void Greet() { stage->onGreeted.Raise(); }

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void LateUpdate() override;

    // What a camera has to see for this part of a stage to lie there.
    static HomeStage::View Fit(const Rect& shows, const SceneObject& window);

private:
    HomeStage::View End() const;

    Ref<HomeStage> stage;
    HomeStage::View start;
    float passed = 0; // seconds since it has begun to glide
};
