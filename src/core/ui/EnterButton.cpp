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
        isTyping = InputField::IsAnyTyping(); // true: the next press only ends the typing
        isAnswered = false;
    }

private:
    bool IsFree() const { // whether a finger could touch the button; buttons on top may cover parts of it
        if (Control::IsReachable(*object, Canvas::ToPixels() * object->World() * object->LocalRect().Centre())) return true;
        constexpr float SHARES[] = {0.02f, 0.25f, 0.5f, 0.75f, 0.98f};
        for (float x : SHARES)
            for (float y : SHARES)
                if (Control::IsReachable(*object, Vec{x, y} * Vec{float(Screen::Width()), float(Screen::Height())})) return true;
        return false;
    }

    bool isTyping = false;
    inline static bool isAnswered = false; // a button has taken this frame's press, which must not go on to one that it uncovers
};

COMPONENT(EnterButton, Component);
