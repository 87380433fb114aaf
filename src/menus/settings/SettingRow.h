#pragma once
#include "engine/Component.h"

class CheckBoxAnimation;
class Text;
struct SettingValue;

// A row of the settings screen: one setting, with a switch or with a button to each side of its value.
class SettingRow : public Component {
public:
    std::string setting;        // name of a SettingValue
    Ref<CheckBoxAnimation> box; // for settings that are on or off
    Ref<Text> value;
    std::vector<Ref<SceneObject>> marks; // instead of `value`, as many of these are shown as the setting's number says
    Event<> onChanged;

    void Describe(Fields& fields) override;
    void Show();         // shows the present value; hides the row if the setting has no effect here
    void Change(int by); // 1: to the next value, -1: to the previous one; flips a switch in any case

private:
    void ShowText();
    const SettingValue* definition = nullptr;
};
