#pragma once
#include "menus/home/HomeStage.h"

// Points its camera at the home stage, so that a certain part appears where the menu leaves room. The view glides there from the
// previous menu's.
class StageView : public Component {
public:
    Ref<HomeStage> design;   // copied if there is no home stage yet
    Rect shows;              // part of the stage that must be visible
    Ref<SceneObject> window; // on a canvas: the part of the screen where `shows` appears
    float glides = 0.6f;     // seconds
    bool liftsLogo = false;  // keeps the logo near the upper edge where more of the stage is seen above

    void Greet() { stage->onGreeted.Raise(); }

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void LateUpdate() override;

    // What a camera has to see so that this part of a stage appears in `window`.
    static HomeStage::View Fit(const Rect& shows, const SceneObject& window);

private:
    HomeStage::View End() const;

    Ref<HomeStage> stage;
    HomeStage::View start;
    float passed = 0; // seconds since the view began to glide
};
