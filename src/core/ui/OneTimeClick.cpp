/*
 * Keeps a stored flag, true until the first click, that decides in Start whether the object stays
 * active.
 */
#include "core/ui/OneTimeClick.h"
#include "core/storage/StoredValue.h"

COMPONENT(OneTimeClick, Component);

void OneTimeClick::Describe(Fields& fields) { fields(FIELD(key)).Command("Click", &OneTimeClick::Click); }

void OneTimeClick::Start() {
    // Objects of the same name that have no key share one flag.
    if (key.empty()) key = object->name;
    if (!StoredValue<bool>(key, true)()) object->SetActive(false);
}

void OneTimeClick::Click() {
    StoredValue<bool>(key, true).Set(false);
    object->SetActive(false);
}
