#pragma once
#include "engine/Component.h"

class CheckBoxAnimation;
class Text;
struct SettingValue;

// A row of the settings screen: one setting, with a switch or with a button to each side of its value.
class SettingRow : public Component {
public:
    std::string setting;        // its name in SettingValue
    Ref<CheckBoxAnimation> box; // of one that is on or off
    Ref<Text> value;
    std::vector<Ref<SceneObject>> marks; // in place of a text, as many as the value says
    Event<> onChanged;

    void Describe(Fields& fields) override;
    void Show(); // as the setting is now; not at all where it would make no difference
    void Change(int by);

private:
    void ShowText();
    const SettingValue* what = nullptr;
};
