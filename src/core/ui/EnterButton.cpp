#include "engine/Component.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"

// Lets the enter key press the button on its object. For buttons that lead on: a touch anywhere, or the answer to a message.
class EnterButton : public Component {
public:
    void Update() override {
        if (!Input::IsPressed(Input::ENTER) || isTyping || isAnswered || !IsFree()) return;
        isAnswered = true;
        Get<Button>()->Click();
    }

    void LateUpdate() override {
        isTyping = InputField::IsAnyTyping(); // the next press then only ends the typing
        isAnswered = false;
    }

private:
    bool IsFree() const { // a screen on top covers all of a button, other buttons only a part
        if (Control::IsReachable(*object, Canvas::ToPixels() * object->World() * object->LocalRect().Centre())) return true;
        constexpr float SHARES[] = {0.02f, 0.25f, 0.5f, 0.75f, 0.98f};
        for (float x : SHARES)
            for (float y : SHARES)
                if (Control::IsReachable(*object, Vec{x, y} * Vec{float(Screen::Width()), float(Screen::Height())})) return true;
        return false;
    }

    bool isTyping = false;
    inline static bool isAnswered = false; // this press was handled, maybe by a button that uncovered others
};

COMPONENT(EnterButton, Component);
