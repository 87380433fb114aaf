/*
 * Logs the exception that ended a listener's call, through Lifecycle if the owner is a component.
 */
#include "engine/Event.h"
#include "engine/Lifecycle.h"

void LogBrokenListener(Ref<Entity> owner, const std::exception& error) {
    if (auto* component = dynamic_cast<Component*>(owner.Get()))
        Lifecycle::LogBrokenCall(component, "as a listener", error);
    else
        LogError("a listener ended early: ", error.what());
}
