#pragma once
#include "engine/ui/Control.h"

// Shows a part of a larger content, which can be dragged and thrown. Everything outside of the view's rectangle is cut off.
class ScrollView : public Control {
public:
    Ref<SceneObject> content; // its size decides how far the view can scroll
    bool isVertical = true, isHorizontal = false;
    bool isDragOn = true;          // the content can be dragged with a finger
    bool isCentred = false;        // content smaller than the view is centred, not at the start
    Event<> onScrolled, onStopped; // raised once a frame at most

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnDisabled() override { Stop(); }
    void LateUpdate() override;

    Vec Offset() const { return offset; } // distance scrolled from the content's start; grows to the right and downwards
    void SetOffset(Vec offset);
    Vec Range() const;    // the largest possible offset
    Vec Position() const; // share of the largest offset: 0 at the start, 1 at the end
    void SetPosition(Vec position);
    void ScrollTo(Vec offset, float seconds); // moves smoothly to this offset
    void Reveal(const SceneObject& item);     // scrolls until this part of the content is in the middle, if possible
    bool IsMoving() const;

    void OnPress(const Finger&) override;
    void OnDrag(const Finger&) override;
    void OnRelease(const Finger&) override;
    void OnCancel() override;
    bool OnWheel(Vec notches) override;
    bool TakesOver(const Finger&) override;
    bool TakesTouches() const override { return isDragOn; }

protected:
    virtual void Show();          // moves the content to the offset
    Vec Inside(Vec offset) const; // the nearest offset within the range

private:
    struct Ride { // a movement started by ScrollTo or the wheel
        Vec from, to;
        float time = 0, seconds = 0;
        bool isOfWheel = false;
    };
    void Stop();
    void StepRide();
    void Coast();

    Vec offset;
    Vec pulled; // what `offset` would be if the content followed the finger beyond its ends without resistance
    Vec speed;  // of thrown content, in units per second
    Ride ride;
    Vec reportedOffset;     // the offset at the last onScrolled
    float unspent = 0;      // seconds of a throw that don't fill a TICK yet
    bool isHeld = false;    // a finger drags the content
    bool wasMoving = false; // onScrolled was raised, and onStopped not yet
};
