#include "engine/Component.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Button.h"

// Lets the enter key press the button on its object, which a touch anywhere does: a player at a keyboard goes on, too.
class EnterButton : public Component {
public:
    void Update() override {
        if (Input::IsPressed(Input::ENTER) && IsFree()) Get<Button>()->Click();
    }

private:
    bool IsFree() const { // what opens above it covers all of it, other buttons only a part
        constexpr float SHARES[] = {0.02f, 0.25f, 0.5f, 0.75f, 0.98f};
        for (float x : SHARES)
            for (float y : SHARES)
                if (Control::IsReachable(*object, Vec{x, y} * Vec{float(Screen::Width()), float(Screen::Height())})) return true;
        return false;
    }
};
COMPONENT(EnterButton, Component);
