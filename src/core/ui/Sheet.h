#pragma once
#include "core/ui/BackKey.h"

class Graphic;
class InputField;

// A panel that opens over a screen, with a shade that keeps touches from what lies below. Activating its object opens it; its
// close button, the back key or a touch beside the panel closes it.
class Sheet : public BackKey {
public:
    Ref<Graphic> shade;
    Ref<SceneObject> panel;
    Ref<SceneObject> guard;   // for a moment after opening, catches touches that were meant for what lies below
    bool closesAround = true; // false: a touch beside the panel does nothing
    Event<> onBack;           // if set, going back raises this instead of closing the sheet

    void Open();
    void Close(); // the object is inactive a moment later
    bool IsOpen() const { return IsActive() && !isLeaving; }
    bool IsAtRest() const { return panel->at.y == rest; }
    static bool IsAnyOpen();                        // true: nothing else should open by itself
    Routine FocusOnceAtRest(Ref<InputField> field); // lets the player type in this field once the panel is at rest
    void GoBack() override;
    void OnTouchedAround();

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Move(bool isComing);
    void Leave() { object->SetActive(false); }

    float rest = 0;         // the panel's `at.y` while the sheet is open
    float darkness = 0;     // the shade's alpha while the sheet is open
    bool isLeaving = false; // the sheet is closing
};
