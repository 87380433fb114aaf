#pragma once
#include "engine/ui/Control.h"

class Text;

// A field in which the player types a text. A touch gives the field the keyboard; the enter key or a touch elsewhere takes the
// keyboard away. A text larger than the label moves with the caret, so the object should clip.
class InputField : public Control {
public:
    std::string value;
    Ref<Text> label;       // shows the value
    Ref<Text> hint;        // shown while the value is empty
    int limit = 0;         // largest number of characters; 0: no limit
    bool hasLines = false; // the enter key starts a new line
    bool isPlain = false;  // the field takes only letters from A to Z, digits and blanks
    Event<const std::string&> onChanged;
    Event<const std::string&> onEnded; // the field has lost the keyboard
    Event<> onRefused;                 // the player typed something that a plain field doesn't take

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void Update() override;
    void OnDisabled() override { Blur(); }
    void SetValue(const std::string& value); // leaves out characters that are too many or not allowed
    void Focus();
    void Blur();
    bool HasFocus() const;
    static bool IsAnyTyping();
    static bool EndTyping(); // takes the keyboard from the field that has it; false: none had it

    void OnPress(const Finger&) override { isTouched = true; }
    void OnRelease(const Finger&) override;

private:
    std::string Allowed(std::string_view text, int most) const;
    // Insert, Erase, Type and ReadKeys give whether the value has changed.
    bool Insert(std::string_view text);
    bool Erase(int character);
    bool Type(std::string_view typed);
    void TypeOn(std::string_view typed); // types into this field, and what follows a tab into the next one
    bool ReadKeys();
    InputField* Next() const;
    void Changed();
    void Show();
    void ShowCaret();
    Vec SlideFor(Vec place) const;

    Ref<SceneObject> caretMark; // the caret's picture, or an area behind the selected text
    int caret = 0;              // the caret stands before this character
    Vec slide;                  // how far the label has moved to keep the caret visible
    double caretMovedAt = 0;    // value of Time::real from which the caret blinks
    bool isAllSelected = false; // what is typed replaces the whole value
    bool isTouched = false;     // the field was touched since the last Update
};
