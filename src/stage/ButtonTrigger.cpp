/*
 * Sets off its list of triggers in a frame in which Input reports its key as pressed.
 */
#include "stage/ButtonTrigger.h"
#include "stage/DoTrigger.h"

COMPONENT(ButtonTrigger, Component);

void ButtonTrigger::Describe(Fields& fields) { fields(FIELD(listTrigger))(FIELD(key)); }
void ButtonTrigger::Update() {
    if (Input::IsPressed(key)) TriggerAll(listTrigger);
}
