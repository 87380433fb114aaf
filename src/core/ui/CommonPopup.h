#pragma once
#include "engine/Component.h"
#include <array>

class Button;
class Canvas;
class Image;
class Text;
struct Sprite;

// The message box of the whole game. It shows one message at a time, the latest. Messages stay open over changes of scene, but
// opening a song closes them. Callers pass texts in the player's language.
class CommonPopup : public Component {
public:
    // A button's label and action. The popup stays open unless the action closes it.
    struct Choice {
        std::string label;
        std::function<void()> action; // may be empty

        Choice(std::string label, std::function<void()> action = {}) : label(std::move(label)), action(std::move(action)) {}
        template <class C>
        Choice(std::string label, C* who, void (C::*call)()) // once the component is gone, the popup just closes
            : Choice(std::move(label), [who = Ref<C>(who), call] {
                  if (who)
                      (who.Get()->*call)();
                  else
                      ins()->Hide();
              }) {}
    };
    using Choices = std::vector<Choice>; // at most four
    using Ticket = int;                  // number of a message, with which its caller can hide it

    Ref<Canvas> canvas;
    Ref<SceneObject> bg;        // the shade behind the message
    Ref<SceneObject> container; // everything that is visible, with a Sheet
    Ref<Text> titleText, messageText;
    std::array<Ref<Button>, 4> buttons; // in content "button1" to "button4"
    std::array<Ref<Text>, 4> labels;    // in content "button1Text" to "button4Text"
    Ref<Button> buttonClose;            // fills the screen around the box
    Ref<Image> icon;
    Asset<Sprite> iconNoWifi, iconGame; // icons that callers can pass to ShowWithIcon
    bool closeWhenTouchOut = false;     // a touch beside the box closes the popup

    static CommonPopup* ins();

    // Shows a message with the same buttons as the last one.
    Ticket Show(const std::string& title, const std::string& message, bool closeWhenTouchOut);
    Ticket Show(const std::string& title, const std::string& message, const Choices& choices, bool closeWhenTouchOut);
    Ticket ShowWithIcon(const std::string& title, const std::string& message, Asset<Sprite> sprite, const Choices& choices,
                        bool closeWhenTouchOut);
    void SetIcon(Asset<Sprite> sprite); // null hides the icon
    void SetBGEnable(bool isOn);        // shows or hides the shade, until the next message

    bool IsOpen() const;

    void Hide();
    void Hide(Ticket ticket); // does nothing if another message is shown by now

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void OnClickButton(std::size_t number);
    void OnClickOutContainer();

    std::array<std::function<void()>, 4> actions;
    Ticket last = 0;
};
