#include "core/ui/OneTimeClick.h"
#include "engine/data/Settings.h"

COMPONENT(OneTimeClick, Component);

void OneTimeClick::Describe(Fields& fields) { fields(FIELD(key)).Command("Click", &OneTimeClick::Click); }
void OneTimeClick::Start() {
    if (key.empty()) key = object->name;
    if (Settings::GetInt(key, 1) <= 0) object->SetActive(false);
}
void OneTimeClick::Click() {
    Settings::SetInt(key, 0);
    Settings::SaveSoon();
    object->SetActive(false);
}
