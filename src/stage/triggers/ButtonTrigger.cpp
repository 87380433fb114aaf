/*
 * Asks for its key on each Update and sets off the whole list when Input::IsPressed agrees.
 */
#include "stage/triggers/ButtonTrigger.h"
#include "stage/triggers/DoTrigger.h"

COMPONENT(ButtonTrigger, Component);

void ButtonTrigger::Describe(Fields& fields) { fields(FIELD(listTrigger))(FIELD(key)); }

void ButtonTrigger::Update() {
    if (Input::IsPressed(key)) TriggerAll(listTrigger);
}
