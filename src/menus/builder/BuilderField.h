#pragma once
#include "engine/Component.h"
#include "menus/builder/BuilderValue.h"

class CheckBoxAnimation;
class InputField;
class Text;

// Shows a value of the singer that is being built, and lets the player change it.
class BuilderField : public Component {
public:
    Ref<Text> label;
    Ref<InputField> input;      // text or number that the player types; null: `value` is a switch
    Ref<CheckBoxAnimation> box; // the switch; null: `value` is a text or a number
    Ref<Text> problem;          // says what is wrong with the value; optional
    Ref<Text> hint;             // says where to get a value, unless there is a problem; optional
    BuilderValue value;
    std::function<void()> onChanged;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Show(const std::string& mistake); // mistake: what is wrong with the value; empty: nothing
    void Change(int by);                   // adds so many steps to a number, or flips a switch
    void Paste();                          // replaces the value by the clipboard's text

private:
    void Set(const std::string& text);
};
