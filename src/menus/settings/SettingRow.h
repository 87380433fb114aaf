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
    std::vector<Ref<SceneObject>> marks; // instead of a text: the value is the number of marks shown
    Event<> onChanged;

    void Describe(Fields& fields) override;
    void Show(); // shows the present value; hides the row if the setting has no effect here
    void Change(int by);

private:
    void ShowText();
    const SettingValue* what = nullptr;
};
