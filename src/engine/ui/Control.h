#pragma once
#include "engine/Component.h"

// Something on a canvas that is touched. A finger belongs to the topmost control under it until it is lifted; a list around that control may
// take the finger over once it moves.
class Control : public Component {
public:
    struct Finger {
        int id;
        Vec at, start, step; // in the units of the control's object; step: since the last frame
        bool isInside;       // over the control
    };
    virtual void OnPress(const Finger&) {}
    virtual void OnDrag(const Finger&) {}
    virtual void OnRelease(const Finger&) {}
    virtual void OnCancel() {} // taken over, deactivated, or a change of scene
    virtual bool TakesOver(const Finger&) { return false; } // asked of each control above the one that has the finger
    virtual bool TakesTouches() const { return true; }

    static void StepAll(); // hands out this frame's touches
    static bool IsTaken(int finger); // by a control
};
