#pragma once
#include "engine/ui/Control.h"

// Shows a part of something larger, and can be dragged and thrown about. What reaches out of its rectangle is cut off.
class ScrollView : public Control {
public:
    Ref<SceneObject> content; // its size says how far there is to go
    bool isVertical = true, isHorizontal = false;
    bool isDragOn = true;
    bool isCentred = false;        // what is smaller than the view lies in its middle, not at its start
    Event<> onScrolled, onStopped; // once a frame at most

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnDisabled() override { Stop(); }
    void LateUpdate() override;

    Vec Offset() const { return offset; } // how far the content has been moved from its start; grows to the right and downwards
    void SetOffset(Vec offset);
    Vec Range() const;    // the largest offset
    Vec Position() const; // 0 at the start, 1 at the end
    void SetPosition(Vec position);
    void ScrollTo(Vec offset, float seconds); // eased
    void Reveal(const SceneObject& item);     // one of the content's: in the middle, if it goes so far
    bool IsMoving() const;

    void OnPress(const Finger&) override;
    void OnDrag(const Finger&) override;
    void OnRelease(const Finger&) override;
    void OnCancel() override;
    bool OnWheel(Vec notches) override;
    bool TakesOver(const Finger&) override;
    bool TakesTouches() const override { return isDragOn; }

protected:
    virtual void Show();          // puts the content where the offset wants it
    Vec Inside(Vec offset) const; // the nearest one within the range

private:
    struct Ride { // of ScrollTo, or of the wheel, which is under way at once
        Vec from, to;
        float time = 0, seconds = 0;
        bool isOfWheel = false;
    };
    void Stop();
    void StepRide();
    void Coast();

    Vec offset, pulled; // pulled: where it would be if it followed the finger beyond its ends as well
    Vec speed;          // of a throw, units a second
    Ride ride;
    Vec told;          // the offset that the listeners know
    float unspent = 0; // seconds that the throw hasn't covered yet
    bool isHeld = false, wasMoving = false;
};
