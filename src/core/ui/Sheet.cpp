/*
 * Slides a panel up from one canvas height below its resting place while the shade darkens, and
 * reverses both on closing. Wake records the resting height and the shade's alpha, which later
 * moves take as their targets. Activation starts the way in through OnEnabled; Close starts the
 * way out, at whose end Leave deactivates the object. In between, isLeaving marks a sheet that is
 * still active but no longer counts as open.
 */
#include "core/ui/Sheet.h"
#include "engine/Scenes.h"
#include "engine/Tween.h"
#include "engine/draw/Graphic.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"

COMPONENT(Sheet, BackKey);

void Sheet::Describe(Fields& fields) {
    fields(FIELD(shade))(FIELD(panel))(FIELD(guard))(FIELD(closesAround))(FIELD(onBack));
    fields.Command("Open", &Sheet::Open).Command("Close", &Sheet::Close);
    fields.Command("GoBack", &Sheet::GoBack).Command("OnTouchedAround", &Sheet::OnTouchedAround);
}

void Sheet::Wake() {
    rest = panel->at.y;
    darkness = shade->colour.a;
}

// ---- coming and going
void Sheet::OnEnabled() {
    BackKey::OnEnabled();
    panel->at.y = rest - Canvas::SizeInUnits().y;
    shade->colour.a = 0;
    Move(true);
}

void Sheet::OnDisabled() {
    BackKey::OnDisabled();
    KillTweens(this);
}

void Sheet::Open() {
    // A sheet on its way out is still active, so it is turned round here, from wherever the panel
    // is now.
    if (isLeaving) Move(true);
    object->SetActive(true);
}

bool Sheet::IsAnyOpen() { return Scenes::Find<Sheet>(); }

void Sheet::Close() {
    if (IsOpen()) Move(false);
}

void Sheet::Move(bool isComing) {
    constexpr float SECONDS = 0.2f, DOUBLE_TAP = 0.4f;
    isLeaving = !isComing;
    SetShown(guard, true);
    // Ends the opposite move, whose Leave would otherwise deactivate a sheet that has just been
    // reopened. It has to come before the new tweens, which belong to `this` too.
    KillTweens(this);
    // The guard stays 0.2 seconds longer than the slide of 0.2 seconds. On the way out nothing
    // takes it off.
    if (isComing) CallAfter(this, DOUBLE_TAP, [this] { SetShown(guard, false); }).InRealTime();
    Fade(shade, isComing ? darkness : 0, SECONDS).InRealTime().Id(this);
    Tween way = MoveY(panel, isComing ? rest : rest - Canvas::SizeInUnits().y, SECONDS).InRealTime().Id(this);
    if (isComing)
        std::move(way).With(Ease::OUT_CUBIC);
    else
        std::move(way).With(Ease::IN_QUAD).OnEnd(this, &Sheet::Leave);
}

Routine Sheet::FocusOnceAtRest(Ref<InputField> field) {
    co_yield Until([this] { return IsAtRest(); });
    // The sheet may have begun to close by now.
    if (IsOpen() && field) field->Focus();
}

// ---- the ways out
void Sheet::GoBack() {
    if (!IsOpen()) return;
    // With onBack set, closing the sheet is left to whatever receives the event.
    if (onBack.actions.empty() && !onBack.HasListeners())
        Close();
    else
        onBack.Raise();
}

void Sheet::OnTouchedAround() {
    if (closesAround) GoBack();
}
