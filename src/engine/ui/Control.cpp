#include "engine/ui/Control.h"
#include "engine/Lifecycle.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/draw/Gathering.h"
#include "engine/platform/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include <algorithm>

COMPONENT(Control, Component);

namespace {
// A finger that was put down on a control. Places are in pixels.
struct Hold {
    int finger;
    Ref<Control> control; // null: the touch was cancelled
    Ref<SceneObject> met; // the topmost object under the finger when it came down, such as a button's label
    Ref<SceneObject> scene;
    Vec start, last; // places where the finger came down, and where it was in the last frame
    Vec speed;       // pixels a second
    Vec measuredAt;  // the finger's place when `speed` was last calculated
    double measuredTime;
    bool isKept = false;   // the control has taken the finger over until it is lifted
    bool isLifted = false; // the finger was lifted, or its touch cancelled
};

std::vector<Hold> holds;
Gathering gathering;

// The last control that was tapped; `at` is in pixels.
struct LastTap {
    Ref<Control> control;
    Vec at;
    double time = -1;
} lastTap;
} // namespace

static Hold* Find(int finger) {
    auto found = std::ranges::find(holds, finger, &Hold::finger);
    return found == holds.end() ? nullptr : &*found;
}

bool Control::IsTaken(int finger) { return Find(finger); }
bool Control::IsDrag(float along, float across) { return std::abs(along) > TREMBLE && std::abs(along) >= std::abs(across); }

// ---- what is under a finger
static Control* TakerOn(const SceneObject& object) { // the object's control, if it takes touches now
    Control* control = object.Get<Control>();
    return control && control->IsActive() && control->TakesTouches() ? control : nullptr;
}

static Control* TakerOf(const SceneObject* object) { // the nearest control that takes touches, on the object or above
    for (; object; object = object->Parent())
        if (Control* control = TakerOn(*object)) return control;
    return nullptr;
}

static bool StopsTouch(SceneObject& object) {
    Image* image = object.Get<Image>();
    return (image && image->takesTouches) || TakerOn(object);
}

static bool IsWithin(const SceneObject* object, const SceneObject& other) {
    while (object && object != &other) object = object->Parent();
    return object;
}

bool Control::IsReachable(const SceneObject& object, Vec pixel) {
    gathering.Collect(true);
    SceneObject* met = gathering.FindOnCanvas(pixel, [&](SceneObject& o) { return &o == &object || StopsTouch(o); });
    if (!met) return !object.GetAbove<Canvas>();
    Control* taker = TakerOf(met); // such as the button that a label belongs to
    return IsWithin(met, object) || (taker && IsWithin(&object, *taker->object));
}

static Matrix ToUnits(const SceneObject& object) { return (Canvas::ToPixels() * object.World()).Inverse(); }
static bool IsOver(const SceneObject& object, Vec pixel) { return object.LocalRect().Contains(ToUnits(object) * pixel); }

static Control::Finger FingerOn(const Control& control, const Hold& hold, Vec pixel) {
    Matrix toUnits = ToUnits(*control.object);
    Vec at = toUnits * pixel;
    return {.id = hold.finger,
            .at = at,
            .start = toUnits * hold.start,
            .step = at - toUnits * hold.last,
            .speed = toUnits * hold.speed - toUnits.at,
            .isInside = IsOver(*control.object, pixel) || (hold.met && IsOver(*hold.met, pixel))};
}

// ---- from the press to the lift
static void Cancel(Hold& hold) {
    Control* control = hold.control.Get();
    hold.control = nullptr;
    if (control) Guarded(control, "OnCancel", [&] { control->OnCancel(); });
}

static void Press(Hold& hold, Control* control, Vec pixel) {
    if (std::ranges::any_of(holds, [&](Hold& other) { return other.control == control; })) return;
    hold.control = control;
    Guarded(control, "OnPress", [&] { control->OnPress(FingerOn(*control, hold, pixel)); });
}

static Control* FindKeeper(const Hold& hold, Control* from, Vec pixel) {
    for (; from; from = TakerOf(from->object->Parent())) {
        bool takesOver = false;
        Guarded(from, "TakesOver", [&] { takesOver = from->TakesOver(FingerOn(*from, hold, pixel)); });
        if (takesOver) return from;
    }
    return nullptr;
}

// Both taps of a double tap are meant for the same thing, even if the first one has replaced it.
static bool IsMeantForWhatWasThere(const Touch& touch) {
    constexpr float SECONDS = 0.4f, NEAR = 60; // canvas units
    bool isSecond = Time::real - touch.age < lastTap.time + SECONDS;
    if (!isSecond || (touch.at - lastTap.at).Length() > NEAR * Canvas::PixelsPerUnit()) return false;
    return !lastTap.control || !Control::IsReachable(*lastTap.control->object, lastTap.at);
}

static void Begin(const Touch& touch) {
    gathering.Collect(true);
    SceneObject* met = gathering.FindOnCanvas(touch.at, StopsTouch);
    Control* control = TakerOf(met);
    if (!control) return;
    holds.push_back({.finger = touch.finger,
                     .control = {},
                     .met = met,
                     .scene = Scenes::Root(),
                     .start = touch.at,
                     .last = touch.at,
                     .speed = {},
                     .measuredAt = touch.at,
                     .measuredTime = Time::real - touch.age});
    if (IsMeantForWhatWasThere(touch)) return;
    Hold& hold = holds.back();
    Control* keeper = FindKeeper(hold, control, touch.at);
    hold.isKept = keeper;
    Press(hold, keeper ? keeper : control, touch.at);
}

// Frames and touches come at different rates, so the speed is calculated from the times of the touches.
static void MeasureSpeed(Hold& hold, const Touch& touch) {
    constexpr float REST = 0.05f, SMOOTHING = 0.03f; // seconds
    double time = Time::real - touch.age;
    float seconds = float(time - hold.measuredTime);
    if (touch.at == hold.measuredAt) {
        if (seconds < REST) return;
        hold.speed = {};
    } else {
        if (seconds < 0.001f) return;
        float share = hold.speed == Vec{} ? 1 : 1 - std::exp(-seconds / SMOOTHING);
        hold.speed += ((touch.at - hold.measuredAt) * (1 / seconds) - hold.speed) * share;
    }
    hold.measuredAt = touch.at;
    hold.measuredTime = time;
}

static void Continue(Hold& hold, const Touch& touch) {
    hold.isLifted = touch.phase == Touch::ENDED || touch.phase == Touch::CANCELLED;
    Control* control = hold.control.Get();
    if (!control) return;
    if (touch.phase == Touch::CANCELLED || !control->IsActive() || hold.scene != Scenes::Root()) return Cancel(hold);
    MeasureSpeed(hold, touch);
    if (Control* keeper = hold.isKept ? nullptr : FindKeeper(hold, control, touch.at)) {
        hold.isKept = true;
        if (keeper != control) {
            Cancel(hold);
            Press(hold, keeper, touch.at);
        }
    }
    if (touch.at != hold.last && (control = hold.control.Get()))
        Guarded(control, "OnDrag", [&] { control->OnDrag(FingerOn(*control, hold, touch.at)); });
    if (hold.isLifted && (control = hold.control.Get())) {
        Control::Finger finger = FingerOn(*control, hold, touch.at);
        // Another finger may have opened something on top.
        finger.isInside = finger.isInside && Control::IsReachable(*control->object, touch.at);
        if (finger.isInside && !control->IsOff()) lastTap = {control, touch.at, Time::real - touch.age};
        Guarded(control, "OnRelease", [&] { control->OnRelease(finger); });
    }
    if (hold.isLifted) hold.control = nullptr; // another finger may press the control now
    hold.last = touch.at;
}

static bool GoesOn(const Hold& hold) {
    auto isSame = [&](const Touch& touch) { return touch.finger == hold.finger && touch.phase != Touch::BEGAN; };
    return !hold.isLifted && std::ranges::any_of(Input::Touches(), isSame);
}

static void TurnWheel(const Input::Wheel& wheel) {
    gathering.Collect(true);
    Control* control = TakerOf(gathering.FindOnCanvas(wheel.at, StopsTouch));
    for (bool isTaken = false; control && !isTaken; control = TakerOf(control->object->Parent()))
        Guarded(control, "OnWheel", [&] { isTaken = control->OnWheel(wheel.notches); });
}

void Control::StepAll() {
    if (lastTap.time > Time::real) lastTap = {}; // lastTap is from an earlier run
    // Lifted fingers are removed only now, since IsTaken had to know them for the rest of the last frame.
    std::erase_if(holds, [](Hold& hold) { return !GoesOn(hold); });
    for (const Touch& touch : Input::Touches())
        if (touch.phase == Touch::BEGAN && !touch.isKey)
            Begin(touch);
        else if (Hold* hold = Find(touch.finger))
            Continue(*hold, touch);
    if (Input::TurnedWheel().notches != Vec{}) TurnWheel(Input::TurnedWheel());
}

void Control::CancelBelow(const SceneObject* object) {
    for (Hold& hold : holds)
        if (hold.control && IsWithin(hold.control->object, *object)) Cancel(hold);
}
