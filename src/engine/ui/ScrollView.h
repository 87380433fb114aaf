#pragma once
#include "engine/ui/Control.h"

// Shows a part of something larger, and can be dragged and thrown about. What reaches out of its rectangle is cut off.
class ScrollView : public Control {
public:
    Ref<SceneObject> content; // its size says how far there is to go
    bool isVertical = true, isHorizontal = false;
    bool isDragOn = true;
    Event<> onScrolled, onStopped;

    void Describe(Fields& fields) override;
    void Wake() override;
    void LateUpdate() override;

    Vec Offset() const; // how far the content has been moved from its start; grows to the right and downwards
    void SetOffset(Vec offset);
    Vec Range() const; // the largest offset
    Vec Position() const; // 0 at the start, 1 at the end
    void SetPosition(Vec position);
    void ScrollTo(Vec offset, float seconds); // eased
    bool IsMoving() const;

    void OnPress(const Finger&) override;
    void OnDrag(const Finger&) override;
    void OnRelease(const Finger&) override;
    void OnCancel() override;
    bool TakesOver(const Finger&) override;

private:
    Vec offset, speed;
    bool isHeld = false, wasMoving = false;
};
