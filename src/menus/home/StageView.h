#pragma once
#include "menus/home/HomeStage.h"

// Points its camera at the home stage, so that a certain part appears where the menu leaves room. The view glides there from the
// previous menu's.
class StageView : public Component {
public:
    Ref<HomeStage> design;   // template of the home stage, which the first of these menus creates
    Rect shows;              // part of the stage that must be visible
    Ref<SceneObject> window; // rectangle on a canvas in which `shows` appears
    float glides = 0.6f;     // seconds in which the view moves here from the previous menu's
    bool liftsLogo = false;  // keeps the logo near the upper edge of tall screens, which show more of the stage above

    void Greet() { stage->onGreeted.Raise(); }

    void Describe(Fields& fields) override;
    void Wake() override;
    void Start() override;
    void LateUpdate() override;

    // What a camera has to see so that this part of a stage appears in `window`.
    static HomeStage::View Fit(const Rect& shows, const SceneObject& window);

private:
    HomeStage::View End() const; // the view of this menu, to which the camera glides

    Ref<HomeStage> stage;
    HomeStage::View start; // the view from which the camera glides
    float passed = 0;      // real seconds since the view began to glide
};
