/*
 * Moves a menu's camera over the shared stage. Wake finds or clones that stage, and Start takes
 * the last view from it. LateUpdate then glides to End and stores each step in the stage, where
 * the next menu picks it up.
 */
#include "menus/home/StageView.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include <algorithm>

COMPONENT(StageView, Component);

void StageView::Describe(Fields& fields) {
    fields(FIELD(design))(FIELD(shows))(FIELD(window))(FIELD(glides))(FIELD(liftsLogo));
    fields.Command("Greet", &StageView::Greet);
}

void StageView::Wake() {
    stage = Scenes::KeptRoot()->GetBelow<HomeStage>();
    if (!stage) stage = design->object->Clone(Scenes::KeptRoot())->Get<HomeStage>();
}

void StageView::Start() {
    // With no earlier view to glide from, the camera is there at once.
    if (!stage->seen) passed = glides;
    start = stage->seen.value_or(End());
    LateUpdate();
}

HomeStage::View StageView::Fit(const Rect& shows, const SceneObject& window) {
    Rect room = BoundsOf(window.LocalRect(), window.World());
    Vec scale{shows.Size().x / room.Size().x, shows.Size().y / room.Size().y};
    // The larger scale lets `shows` fit in both directions: 8 by 4 units in a room of 4 by 4 give
    // 2 and 1, so 2 is used.
    float larger = std::max(scale.x, scale.y);
    return {shows.Centre() - room.Centre() * larger, larger * Canvas::SizeInUnits().y / Canvas::UNITS / 2};
}

HomeStage::View StageView::End() const {
    HomeStage::View end = Fit(shows, *window);
    if (liftsLogo) end.lift = std::max(0.f, end.at.y + end.size - shows.high.y);
    return end;
}

void StageView::LateUpdate() {
    passed = std::min(glides, passed + Time::realDt);
    float part = glides > 0 ? Eased(Ease::IN_OUT_CUBIC, passed / glides) : 1;
    HomeStage::View end = End();
    HomeStage::View now{start.at + (end.at - start.at) * part, start.size + (end.size - start.size) * part,
                        start.lift + (end.lift - start.lift) * part};
    // The logo already stands where the last view has put it, so only the change is added: from a
    // lift of 2 to 2.5 it moves by 0.5. `seen` must therefore be replaced after this line.
    stage->logo->at.y += now.lift - (stage->seen ? stage->seen->lift : 0);
    stage->seen = now;
    object->at = now.at;
    Get<Camera>()->size = now.size;
}
