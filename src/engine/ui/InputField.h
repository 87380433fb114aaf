#pragma once
#include "engine/ui/Control.h"

class Text;

// Text that the player types. A touch gives it the keyboard; the enter key, or a touch elsewhere, takes it away. What is larger
// than its label moves along with the caret, so the field's object should clip.
class InputField : public Control {
public:
    std::string value;
    Ref<Text> label, hint; // the hint shows while the value is empty
    int limit = 0;         // characters; 0: none
    bool hasLines = false; // the enter key begins a new one
    bool isPlain = false;  // only letters from A to Z, digits and blanks
    Event<const std::string&> onChanged, onEnded;
    Event<> onRefused; // letters that a plain field doesn't take

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void Update() override;
    void OnDisabled() override { Blur(); }
    void SetValue(const std::string& value); // what doesn't fit, or can't be typed, is left out
    void Focus();
    void Blur();
    bool HasFocus() const;
    static bool IsAnyTyping();
    static bool EndTyping(); // takes the keyboard from the field that has it; false: none has

    void OnPress(const Finger&) override { isTouched = true; }
    void OnRelease(const Finger&) override;

private:
    std::string Allowed(std::string_view text, int room) const;
    bool Insert(std::string_view text);
    bool Erase(int character);
    bool Type(std::string_view typed);
    void TypeOn(std::string_view typed); // also in the next fields
    bool ReadKeys();
    InputField* Next() const;
    void Changed();
    void Show();
    void ShowCaret();
    Vec SlideFor(Vec place) const;

    Ref<SceneObject> caretMark;
    int caret = 0;         // the character before which it stands
    Vec slide;             // how far the label has been moved
    double caretTime = 0;  // when it was last moved: it blinks from then on
    bool isMarked = false; // all of the value: what is typed replaces it
    bool isTouched = false;
};
