#pragma once
#include "engine/Component.h"

// Somebody to whom the back key can mean something. It goes to whoever lies on top, and to nobody else. While a text is typed, it
// only takes the keyboard away.
class BackKey : public Component {
public:
    virtual void GoBack() = 0;

    void OnEnabled() override;
    void OnDisabled() override;
    void Update() override;

private:
    bool IsOnTop() const;
};

// Lets the back key press the button on its object: the way out of a screen. Without a button it ends there, as on loading
// screens.
class BackButton : public BackKey {
public:
    void GoBack() override;
};
