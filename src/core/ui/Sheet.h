#pragma once
#include "core/ui/BackKey.h"

class Graphic;
class InputField;

// What opens over a screen and is closed again: a panel, before a shade that keeps touches from what lies below. Activating its
// object opens it. Its close button, the back key and a touch beside the panel close it.
class Sheet : public BackKey {
public:
    Ref<Graphic> shade;
    Ref<SceneObject> panel;
    Ref<SceneObject> guard;   // lies over all of it, and takes the touches that were meant for what was there before
    bool closesAround = true; // else a touch beside the panel does nothing
    Event<> onBack;           // what going back means here, where it is more than closing

    void Open();
    void Close(); // it is inactive a moment later
    bool IsOpen() const { return IsActive() && !isLeaving; }
    bool IsAtRest() const { return panel->at.y == rest; }
    static bool IsAnyOpen();                // over the scene: then nothing opens by itself
    Routine BeginIn(Ref<InputField> field); // gives it the keyboard, which has to know where it will be
    void GoBack() override;
    void OnTouchedAround();

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Move(bool isComing);
    void Leave() { object->SetActive(false); }

    float rest = 0, darkness = 0; // of the panel, and of the shade, while it is open
    bool isLeaving = false;
};
