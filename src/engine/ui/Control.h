#pragma once
#include "engine/Component.h"

// Reacts to touches within its object's rectangle, or on images further down in the tree. A finger belongs to the topmost control
// under it until it is lifted; once the finger moves, a list around that control may take it over. While a control has a finger,
// it ignores others.
class Control : public Component {
public:
    struct Finger {
        int id;
        Vec at, start, step; // in units of the control's object; step: movement since the last frame
        Vec speed;           // units per second; 0 when the finger rests
        bool isInside;       // the finger is over the control
    };
    virtual void OnPress(const Finger&) {}
    virtual void OnDrag(const Finger&) {} // called when the finger has moved
    virtual void OnRelease(const Finger&) {}
    virtual void OnCancel() {} // the finger was taken over, the control deactivated, or the scene changed
    // Whether the control wants the finger until that is lifted. In each frame from the press on, the touched control is asked,
    // then those around it, until one agrees.
    virtual bool TakesOver(const Finger&) { return false; }
    virtual bool TakesTouches() const { return true; } // false: touches go to what lies around or behind the control
    virtual bool IsOff() const { return false; }       // true: touching the control does nothing
    // The mouse wheel was turned over the control; x to the right, y downwards. False: a control around this one may react.
    virtual bool OnWheel(Vec) { return false; }

    static void StepAll();           // distributes this frame's touches
    static bool IsTaken(int finger); // the finger was put down on a control
    // Whether a finger at this pixel would touch the object, since nothing covers it there.
    static bool IsReachable(const SceneObject& object, Vec pixel);
    // Cancels touches on controls in this object, which is about to become something else.
    static void CancelBelow(const SceneObject* object);

protected:
    static constexpr float TREMBLE = 18;           // units that a finger may move during a tap: 1.8 mm on a small phone
    static bool IsDrag(float along, float across); // the finger has moved farther than TREMBLE, and more along than across
};
