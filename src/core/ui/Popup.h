#pragma once
#include "engine/Component.h"

// The base of panels that are shown and hidden by moving them between two places, each marked by an object beside them.
class Popup : public Component {
public:
    Ref<SceneObject> hidePos, showPos; // mark the places of the hidden and the shown panel
    Ref<SceneObject> popup;            // activated when the panel is shown; none: the component's own object

    void Describe(Fields& fields) override;
    void showPopup();
    void hidePopup(); // moves the panel away; the object stays active
    void ReShow();    // hides the panel, and shows it a moment later
    void MoveGuiElement(Vec position) { object->at = position; }

private:
    Routine ReShowRoutine();
};
