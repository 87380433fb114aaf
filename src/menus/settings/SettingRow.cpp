#include "menus/settings/SettingRow.h"
#include "core/ui/CheckBoxAnimation.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/draw/Text.h"
#include "menus/settings/SettingValues.h"

COMPONENT(SettingRow, Component);

void SettingRow::Describe(Fields& fields) {
    fields(FIELD(setting))(FIELD(box))(FIELD(value))(FIELD(marks))(FIELD(onChanged));
    fields.Command("Change", &SettingRow::Change).Command("Show", &SettingRow::Show);
}

void SettingRow::Show() {
    what = SettingValue::Find(setting);
    if (!what) LogError("there is no setting \"", setting, "\"");
    bool isThere = what && what->isThere();
    object->SetActive(isThere);
    if (!isThere) return;
    if (what->flag)
        box->Init((*what->flag)());
    else
        ShowText();
}

void SettingRow::Change(int by) {
    if (what->flag) {
        what->flag->Set(!(*what->flag)());
        box->Toggle();
    }
    if (what->change) what->change(by);
    if (!what->flag) ShowText();
    onChanged.Raise();
}

void SettingRow::ShowText() {
    std::string text = what->text();
    if (marks.empty()) value->text = text;
    int level = ParseNumber<int>(text).value_or(0);
    for (int i = 0; i < int(marks.size()); i++) SetShown(marks[i], i < level);
}
