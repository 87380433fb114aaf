/*
 * Joins a row of the screen to the SettingValue of the same name. Show looks the definition up and
 * keeps it, so it has to run before Change, which uses it unchecked. A flag goes to the box, other
 * values to the text or the marks.
 */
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
    definition = SettingValue::Find(setting);
    // An unknown name is logged and its row hidden, as if the setting weren't offered.
    if (!definition) LogError("there is no setting \"", setting, "\"");
    bool isOffered = definition && definition->isOffered();
    object->SetActive(isOffered);
    if (!isOffered) return;
    if (definition->flag)
        box->Init((*definition->flag)());
    else
        ShowText();
}

void SettingRow::Change(int by) {
    if (definition->flag) {
        definition->flag->Set(!(*definition->flag)());
        box->Toggle();
    }
    // Comes after the flag was set, because the functions for flags read the new value.
    if (definition->change) definition->change(by);
    if (!definition->flag) ShowText();
    onChanged.Raise();
}

void SettingRow::ShowText() {
    std::string text = definition->text();
    if (marks.empty()) {
        value->text = text;
        return;
    }
    // "3" shows the first three marks; a text that isn't a number shows none.
    int level = ParseNumber<int>(text).value_or(0);
    for (int i = 0; i < int(marks.size()); i++) SetShown(marks[i], i < level);
}
