/*
 * Ties a BuilderValue to its widgets: Show reads it through `get`, and edits go back through
 * `set`. Typed, stepped and pasted text all pass through Set, while a switch is flipped in Change.
 * The owner hears of changes through onChanged.
 */
#include "menus/builder/BuilderField.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CheckBoxAnimation.h"
#include "core/util/TextUtility.h"
#include "engine/data/Trim.h"
#include "engine/draw/Text.h"
#include "engine/platform/Device.h"
#include "engine/ui/InputField.h"

COMPONENT(BuilderField, Component);

void BuilderField::Describe(Fields& fields) {
    fields(FIELD(label))(FIELD(input))(FIELD(box))(FIELD(problem))(FIELD(hint));
    fields.Command("Change", &BuilderField::Change).Command("Paste", &BuilderField::Paste);
}

void BuilderField::Wake() {
    if (input) input->onEnded.Add(this, &BuilderField::Set);
}

void BuilderField::Show(const std::string& mistake) {
    if (label) label->text = Translated(value.label);
    if (problem) problem->text = mistake;
    if (hint) hint->text = mistake.empty() ? value.hint : "";
    // An input that has the focus is left alone, so unfinished typing isn't overwritten.
    if (input && !input->HasFocus()) input->SetValue(value.get());
    if (box) box->Init(!value.get().empty());
}

void BuilderField::Set(const std::string& text) {
    std::string before = value.get();
    value.set(std::string(Trimmed(text)));
    // If the value stayed the same, the input is put back to it: after "abc" in a number field,
    // the old number reappears.
    if (value.get() == before)
        input->SetValue(before);
    else if (onChanged)
        onChanged();
}

void BuilderField::Change(int by) {
    // With a step of 0.5, two steps up turn 1.5 into 2.5. Text that isn't a number counts as 0.
    if (!box) return Set(Join(TextUtility::ParseDecimal(value.get()).value_or(0) + by * value.step));
    value.set(value.get().empty() ? "on" : "");
    box->Toggle();
    if (onChanged) onChanged();
}

void BuilderField::Paste() {
    // The focus must go first, since Show doesn't write into a focused input.
    input->Blur();
    Set(Device::Clipboard());
}
