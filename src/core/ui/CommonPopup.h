#pragma once
#include "engine/Component.h"
#include <array>

class Button;
class Canvas;
class Image;
class Text;
struct Sprite;

// The message box that the whole game shares. It stays over all scenes but those of a play, which close what is still open, and
// shows one message at a time: the last one. Texts come in the player's language.
class CommonPopup : public Component {
public:
    // A button's label and what it does. The popup stays open unless that closes it, or shows the next message.
    struct Choice {
        std::string label;
        std::function<void()> action; // may be none

        Choice(std::string label, std::function<void()> action = {}) : label(std::move(label)), action(std::move(action)) {}
        template <class C>
        Choice(std::string label, C* who, void (C::*call)()) // once that component is gone, the question is pointless and closes
            : Choice(std::move(label), [who = Ref<C>(who), call] {
                  if (who)
                      (who.Get()->*call)();
                  else
                      ins()->Hide();
              }) {}
    };
    using Choices = std::vector<Choice>; // four at most
    using Ticket = int;                  // names what one call has shown

    Ref<Canvas> canvas;
    Ref<SceneObject> bg, container; // the background, and all that is seen of the popup
    Ref<Text> titleText, messageText;
    std::array<Ref<Button>, 4> buttons; // in content "button1" to "button4"
    std::array<Ref<Text>, 4> labels;    // "button1Text" to "button4Text"
    Ref<Button> buttonClose;            // around the box
    Ref<Image> icon;
    Asset<Sprite> iconNoWifi, iconGame; // for callers
    bool closeWhenTouchOut = false;

    static CommonPopup* ins();

    Ticket Show(const std::string& title, const std::string& message, bool closeWhenTouchOut); // with the last buttons
    Ticket Show(const std::string& title, const std::string& message, const Choices& choices, bool closeWhenTouchOut);
    Ticket ShowWithIcon(const std::string& title, const std::string& message, Asset<Sprite> sprite, const Choices& choices,
                        bool closeWhenTouchOut);
    void SetIcon(Asset<Sprite> sprite); // of the message that is shown; none hides it
    void SetBGEnable(bool isOn);        // until it is hidden

    bool IsOpen() const;

    void Hide();              // as a button's answer
    void Hide(Ticket ticket); // later on: only if that is what is still shown

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void OnClickButton(std::size_t number);
    void OnClickOutContainer();

    std::array<std::function<void()>, 4> actions;
    Ticket last = 0;
};
