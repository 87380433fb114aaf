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
    Ref<InputField> input;      // for texts and numbers
    Ref<CheckBoxAnimation> box; // for switches
    Ref<Text> problem, hint;    // optional: what is wrong with the value, or where to get one
    BuilderValue value;
    std::function<void()> onChanged;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Show(const std::string& mistake); // mistake: what is wrong with the value, or empty
    void Change(int by);                   // number: steps to add; switch: flips it
    void Paste();

private:
    void Set(const std::string& text);
};
