/*
 * Writes a message into its label and activates its own object; Hide deactivates the object and
 * leaves the text as it is.
 */
#include "core/ui/SomethingWentWrong.h"
#include "engine/draw/Text.h"

COMPONENT(SomethingWentWrong, Component);

void SomethingWentWrong::Describe(Fields& fields) {
    fields(FIELD(txtContent));
    fields.Command("ShowWarning", &SomethingWentWrong::ShowWarning).Command("Hide", &SomethingWentWrong::Hide);
}

void SomethingWentWrong::ShowWarning(const std::string& text) {
    // Set before activation, so that the panel doesn't come up with the previous message.
    txtContent->text = text;
    object->SetActive(true);
}

void SomethingWentWrong::Hide() { object->SetActive(false); }
