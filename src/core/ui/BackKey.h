#pragma once
#include "engine/Component.h"

// The base of components that answer to the back key. A press goes only to the topmost of them. While the player types, the key
// only closes the keyboard.
class BackKey : public Component {
public:
    virtual void GoBack() = 0;

    void OnEnabled() override;
    void OnDisabled() override;
    void Update() override;

private:
    bool IsOnTop() const;
};

// Lets the back key press the button on its object, which leads out of a screen. Without a button the key does nothing, as on
// loading screens.
class BackButton : public BackKey {
public:
    void GoBack() override;
};
