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
    Ref<InputField> input;      // of a text or a number
    Ref<CheckBoxAnimation> box; // of a switch
    Ref<Text> problem, hint;    // need not be there: what is wrong with the value, or else where to get one
    BuilderValue value;
    std::function<void()> onChanged;

    void Describe(Fields& fields) override;
    void Wake() override;
    void Show(const std::string& mistake); // as the value is now
    void Change(int by);                   // a number by steps, and a switch to the other side
    void Paste();

private:
    void Set(const std::string& text);
};
