#pragma once
#include "engine/Component.h"

// Something on a canvas that is touched: within its object's rectangle, or on an image below it that takes touches. A finger
// belongs to the topmost control under it until it is lifted; a list around that control may take the finger over once it moves.
// Further fingers on the same control do nothing.
class Control : public Component {
public:
    struct Finger {
        int id;
        Vec at, start, step; // in the units of the control's object; step: since the last frame
        Vec speed;           // units a second; 0 once it rests
        bool isInside;       // over the control
    };
    virtual void OnPress(const Finger&) {}
    virtual void OnDrag(const Finger&) {} // it has moved
    virtual void OnRelease(const Finger&) {}
    virtual void OnCancel() {} // taken over, deactivated, or a change of scene
    // Asked of the control that has the finger and of those around it, from the press on, until one keeps it for good.
    virtual bool TakesOver(const Finger&) { return false; }
    virtual bool TakesTouches() const { return true; }
    virtual bool IsOff() const { return false; } // touches do nothing there
    // The mouse's wheel was turned over it, to the right and downwards. False: what lies around it may take that.
    virtual bool OnWheel(Vec) { return false; }

    static void StepAll();                                         // hands out this frame's touches
    static bool IsTaken(int finger);                               // it came down on a control
    static bool IsReachable(const SceneObject& object, Vec pixel); // a finger there meets it: nothing lies over it
    static void CancelBelow(const SceneObject* object); // what is touched there won't be clicked: it turns into something else

protected:
    static constexpr float TREMBLE = 18;           // units that a finger may move in a tap: 1.8 mm on a small phone
    static bool IsDrag(float along, float across); // a finger's way that is more than a tremble, and rather along than across
};
